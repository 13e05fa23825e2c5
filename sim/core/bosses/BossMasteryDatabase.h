#pragma once

#include <cstdint>
#include <unordered_map>

#include "sim/core/runtime/Namespaces.h"

class BossMasteryProgression;

namespace TallowSimCoreLib::Game {

// Knows the player's mastery level for each boss.
class BossMasteryDatabase {
  public:
    void SetData(const BossMasteryProgression& progression);  // replaces all levels

    int32_t GetBossMasteryLevel(int32_t bossMasteryId) const;  // 0 for an unknown id

  private:
    std::unordered_map<int32_t, int32_t> _levels;
};

}  // namespace TallowSimCoreLib::Game
