#include "app/App_testing.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "content/CombatContent.h"
#include "content/meta/MetaContent.h"
#include "engine/fields/Template.h"
#include "sdk/clubs/InventedClubs.h"
#include "server/clubs/ProfileCalls.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"

namespace {

using namespace Engine;

struct Content : AppTest {};

TEST_F(Content, EveryAssetLoadsWithAllThatItRefersTo) {
    for (const std::string& address : Assets::Addresses())
        EXPECT_NO_THROW(Assets::Load(address)) << address;
}

TEST_F(Content, EveryUnitOfTheCombatDataHasItsTemplate) {
    const auto data = LoadCombatContent();
    for (const UnitDefinition& unit : data->Database().UnitDefinitions().Units()) {
        if (unit.Faction() == NO_FACTION) continue;  // skips slopes, which the board draws without a prefab
        EXPECT_NO_THROW(Assets::Load<Template>(unit.PrefabName())) << unit.Name();
    }
}

TEST_F(Content, InventedPlayersAskOnlyForSeedsOfPlantsThatTheyHave) {
    const auto data = LoadCombatContent();
    for (const PlantDetailDefinition& plant : MetaContent::Get().PlantDetailDatabase().PlantDetails()) {
        const std::string& alias = data->Tables().Units.Find(plant.Id())->Alias();
        for (const auto& [id, person] : GameServer::ProfileCalls::Invented().people)
            EXPECT_TRUE(person.wish != alias || person.level >= plant.UnlockDefinition().LevelId())
                << person.name << " has no " << alias;
    }
}

}  // namespace
