#include "app/App_testing.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "content/CombatContent.h"
#include "content/meta/MetaContent.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"
#include "engine/render/Renderer.h"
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

TEST_F(Content, EveryGardenIsSharpInFullHd) {
    constexpr float kPixelsOfAUnit = 135;  // in a battle at 1920 x 1080
    for (const std::string& address : Assets::Addresses()) {
        if (!address.starts_with("prefab.Board_")) continue;
        const SceneObject& board = Assets::Load<Template>(address)->Root();
        for (const auto* part : board.GetAllBelow<Renderer>(Include::Inactive)) {
            if (!part->Sprite) continue;
            EXPECT_GE(part->Sprite->pixelsPerUnit, kPixelsOfAUnit) << part->Sprite->name;
        }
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
