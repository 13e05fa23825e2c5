#include "app/App_testing.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "content/CombatContent.h"
#include "engine/fields/Template.h"

namespace {

using namespace Engine;

struct Content : AppTest {};

TEST_F(Content, EveryAssetLoadsWithAllThatItNames) {
    for (const std::string& address : Assets::Addresses())
        EXPECT_NO_THROW(Assets::Load(address)) << address;
}

TEST_F(Content, EveryUnitOfTheCombatDataHasItsTemplate) {
    const auto data = LoadCombatContent();
    for (const UnitDefinition& unit : data->Database().UnitDefinitions().Units()) {
        if (unit.Faction() == NO_FACTION) continue;  // a slope is only a shape; the board shows it
        EXPECT_NO_THROW(Assets::Load<Template>(unit.PrefabName())) << unit.Name();
    }
}

}  // namespace
