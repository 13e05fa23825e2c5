#pragma once

#include <cstdint>
#include <map>
#include <utility>

#include "sim/core/runtime/Namespaces.h"

class DamageTypesConfig;

namespace TallowSimCoreLib::Game {

class GameEntity;

// Knows how damage types affect each other. Each type can be strong against one type and weak against
// another.
class DamageTypeDatabase {
  public:
    void SetData(const DamageTypesConfig& config);

    // Returns the percentage of the damage that is dealt. This is 100 if both units have the same faction, or
    // if the source's damage type is neither strong nor weak against the target's.
    int32_t GetPercentModifier(const GameEntity& source, const GameEntity& target) const;
    int32_t GetPercentModifier(int32_t sourceDamageTypeId, int32_t targetDamageTypeId) const;

  private:
    std::map<std::pair<int32_t, int32_t>, int32_t> _percents;  // by the damage types of source and target
};

}  // namespace TallowSimCoreLib::Game
