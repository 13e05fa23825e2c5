#include "sim/core/units/UnitLevelSetter.h"

#include <algorithm>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/units/UnitDefinitionExtensions.h"
#include "simcore/components/UnitComponent.proto.h"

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
        UnitLevelChangedEventArgs{.InstanceId = unit.Id(),
                                  .Level = newLevel,
                                  .Health = {StatCalculator::Calculate(unit, HEALTH_STAT),
                                             StatCalculator::Calculate(unit, MAX_HEALTH_STAT)}});
}

void UnitLevelSetter::UpgradeUnitLevels(GameEntity& unit, const UnitInstance& packet) {
    auto& levels = unit.Get<LevelsComponent>();
    if (levels.UnitLevel() < packet.Level()) {
        SetUnitStatsByLevel(unit, packet.Level());
        levels.SetUnitLevel(packet.Level());
    }
    levels.SetPromotionLevel(std::max(levels.PromotionLevel(), packet.PromotionLevel()));
    levels.SetPlantFoodLevel(std::max(levels.PlantFoodLevel(), packet.PlantFoodLevel()));
}

}  // namespace TallowSimCoreLib::Game
