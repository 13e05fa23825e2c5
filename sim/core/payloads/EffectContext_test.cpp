#include "sim/core/payloads/EffectContext.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/runtime/EntityContext.h"
#include "sim/core/units/UnitDefinitionExtensions.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

TEST(EffectContext, TakesTheEntryOfTheLevelFromTheUnitsTable) {
    UnitDefinition definition;
    for (int32_t entry : {10, 20, 30})
        (*definition.MutableCustomData())["Range"].MutableValues()->Add(entry);
    EntityContext context;
    GameEntity& unit = context.CreateEntity();
    unit.Definition = &definition;
    LevelsComponent& levels = unit.Add<LevelsComponent>();
    levels.SetPromotionLevel(2);

    ScalableValue value;
    value.SetBase(5);
    value.SetValueKey("Range");
    value.SetScaledBy(UNIT_LEVEL);
    EXPECT_EQ(EffectContext(unit).Calculate(value), 5);

    value.SetIsScaled(true);
    // For a level beyond the table, health and damage use the table's last entry. All other values use the
    // first.
    for (auto [level, entry, stat] : {std::tuple{0, 10, 10}, {1, 10, 10}, {3, 30, 30}, {4, 10, 30}}) {
        levels.SetUnitLevel(level);
        EXPECT_EQ(EffectContext(unit).Calculate(value), entry) << level;
        EXPECT_EQ(UnitDefinitionExtensions::GetStatValue(definition, "Range", level), stat) << level;
    }
    value.SetScaledBy(PROMOTION_LEVEL);
    EXPECT_EQ(EffectContext(unit).Calculate(value), 20);
    value.SetScaledBy(NO_SCALE_VALUE);
    EXPECT_EQ(EffectContext(unit).Calculate(value), 10);
    value.SetValueKey("Reach");
    EXPECT_EQ(EffectContext(unit).Calculate(value), 0);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
