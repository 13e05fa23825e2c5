#include "sim/core/units/UnitLevelSetter.h"

#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/units/UnitDefinitionExtensions.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

void SetUnitStatsByLevel(GameEntity& unit, int32_t newLevel) {
    const int32_t health = UnitDefinitionExtensions::GetStatValue(*unit.Definition, "Health", newLevel);
    StatExtensions::SetCurrentStatValue(unit, HEALTH_STAT, health);
    StatExtensions::SetCurrentStatValue(unit, MAX_HEALTH_STAT, health);
    StatExtensions::SetCurrentStatValue(
        unit, DAMAGE_STAT, UnitDefinitionExtensions::GetStatValue(*unit.Definition, "Damage", newLevel));
}

}  // namespace

void UnitLevelSetter::SetUnitLevel(GameContext& context, GameEntity& unit, int32_t newLevel) {
    SetUnitStatsByLevel(unit, newLevel);
    unit.Get<LevelsComponent>().SetUnitLevel(newLevel);
    context.Output.Dispatch(
        UnitLevelChangedEventArgs{.InstanceId = unit.Get<SimObjectComponent>().InstanceId(),
                                  .Level = newLevel,
                                  .Health = {StatCalculator::Calculate(unit, HEALTH_STAT),
                                             StatCalculator::Calculate(unit, MAX_HEALTH_STAT)}});
}

}  // namespace TallowSimCoreLib::Game
