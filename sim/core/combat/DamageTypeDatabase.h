#pragma once

#include <cstdint>
#include <map>
#include <utility>

#include "sim/core/runtime/Namespaces.h"

class DamageTypesConfig;

namespace TallowSimCoreLib::Game {

class GameEntity;

// What damage types do to each other: each can be strong against one type and weak against another.
class DamageTypeDatabase {
  public:
    void SetData(const DamageTypesConfig& config);

    // How much of the damage counts: 100 unless the types say otherwise, and always within a faction.
    int32_t GetPercentModifier(const GameEntity& source, const GameEntity& target) const;
    int32_t GetPercentModifier(int32_t sourceDamageTypeId, int32_t targetDamageTypeId) const;

  private:
    std::map<std::pair<int32_t, int32_t>, int32_t> _percents;  // by the types of source and target
};

}  // namespace TallowSimCoreLib::Game
