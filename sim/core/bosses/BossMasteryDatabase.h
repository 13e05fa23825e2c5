#pragma once

#include <cstdint>
#include <unordered_map>

#include "sim/core/runtime/Namespaces.h"

class BossMasteryProgression;

namespace TallowSimCoreLib::Game {

// How far the player has mastered each boss.
class BossMasteryDatabase {
  public:
    void SetData(const BossMasteryProgression& progression);  // takes the place of what was there

    int32_t GetBossMasteryLevel(int32_t bossMasteryId) const;  // 0 for an unknown one

  private:
    std::unordered_map<int32_t, int32_t> _levels;
};

}  // namespace TallowSimCoreLib::Game
