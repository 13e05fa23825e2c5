#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/GameEntity.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game {

// Calculates values of the combat data for one unit. Many of these values depend on the unit's level. For
// most of them, the unit's definition has a table with an entry for each level.
class EffectContext {
  public:
    explicit EffectContext(const GameEntity& unit) : EffectContext(unit, *unit.Definition) {}
    // Use this for a payload, which has the levels of its source but no definition.
    EffectContext(const GameEntity& entity, const UnitDefinition& unitDefinition)
        : _entity(entity), _unitDefinition(unitDefinition) {}

    int32_t Calculate(const ScalableValue& value) const;
    int32_t Calculate(const EffectValue& value) const;

    int32_t GetLevelToScaleBy(ScaledByType levelType) const;

    const GameEntity& UnitEntity() const { return _entity; }

    // These functions return 0 for a payload, because a payload has no health, armor, charges or orbiters.
    int32_t GetUnitHealthPercent() const;
    int32_t GetUnitArmorPercent() const;  // only the topmost stack of armor counts
    int32_t GetAbilityChargesLeft(int32_t abilityId) const;
    int32_t GetUnitOrbitingProjectileCount() const;

  private:
    const GameEntity& _entity;
    const UnitDefinition& _unitDefinition;
};

}  // namespace TallowSimCoreLib::Game
