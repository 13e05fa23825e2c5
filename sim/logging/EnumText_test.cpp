/*
 * Checks EnumText with values from the schemas, covering names with and without the enum's prefix,
 * both letter styles and an unknown number.
 */
#include "sim/logging/EnumText.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"

namespace TallowSimCoreLib::Game {

TEST(EnumText, NamesValuesInShortForm) {
    EXPECT_EQ(EnumText(HEALTH_STAT), "HealthStat");
    EXPECT_EQ(EnumText(MATERIAL_ORGANIC), "MaterialOrganic");
    EXPECT_EQ(EnumText(DIRECTION_TYPE_LEFT), "Left");
    EXPECT_EQ(EnumText(SPECIAL_ABILITY_2), "SpecialAbility2");
    // The capital W shows that a name already in PascalCase is not lowered within its words.
    EXPECT_EQ(EnumText(ScoreBonusTypeQuickWin), "QuickWin");
    EXPECT_EQ(EnumText(static_cast<StatType>(-7)), "-7");
}

}  // namespace TallowSimCoreLib::Game
