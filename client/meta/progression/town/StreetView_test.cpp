#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/town/SkirmishModels.h"
#include "client/meta/progression/town/StreetViewEnvironment.h"
#include "client/meta/progression/town/StreetViewPlantModels.h"
#include "client/meta/units/Units_testing.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "shared/meta/PlantChatterConfiguration.proto.h"

namespace Tallow {

namespace {

using testing::ElementsAre;

struct StreetView : UnitsTest {
    static void Wait(float seconds) { Settle(static_cast<int>(seconds / kFrame)); }

    // The camera's opening clip takes a second. The clips in which the house grows and shrinks take half a
    // second each.
    static void SetUpTestSuite() {
        Engine::Assets::AddJson("street.pan",
                                R"({"type": "Clip", "parts": {"@": {"scale": [[0, 2], [1, 1]]}}})");
        Engine::Assets::AddJson("street.in",
                                R"({"type": "Clip", "parts": {"@": {"scale": [[0, 0.1], [0.5, 2]]}}})");
        Engine::Assets::AddJson("street.out",
                                R"({"type": "Clip", "parts": {"@": {"scale": [[0, 1], [0.5, 0.1]]}}})");
        Engine::Assets::AddJson("street.reset",
                                R"({"type": "Clip", "parts": {"@": {"scale": [[0, 1], [0.1, 1]]}}})");
    }

    void ShowStreet() {
        Show(
            R"({"components": [{"type": "StreetViewEnvironment", "_cameraAnimation": "@rig", "_buildingAnimator": "@house",
                                 "_enterClip": "street.in", "_exitClip": "street.out", "_resetClip": "street.reset"}],
                 "children": [
            {"id": "house", "components": [{"type": "ClipPlayer"}]},
            {"id": "rig", "components": [{"type": "ClipPlayer", "clip": "street.pan"}], "children": [
                {"id": "eye", "components": [{"type": "StreetviewCameraController", "_cameraAnimator": "@rig"}]}]}]})");
    }
};

TEST_F(StreetView, ADragMovesTheCameraAfterTheOpeningClipAndTheCameraReturns) {
    ShowStreet();
    const Engine::SceneObject& eye = *shown->Find("eye");
    const auto drag = [](float pixels) {
        Get<GameEventManager>().Broadcast(GameEvents::Meta::OnStreetviewDragDelta,
                                          Engine::Vector3{pixels, 0, 0});
        Wait(0.3f);
    };
    drag(256);
    EXPECT_EQ(eye.LocalPosition().x, 0);
    Wait(1);
    drag(256);
    EXPECT_FLOAT_EQ(eye.LocalPosition().x, 3);
    drag(1000);
    Get<GameEventManager>().Broadcast(GameEvents::Meta::OnStreetviewDragEnd, Engine::Vector3{});
    Wait(0.9f);
    EXPECT_FLOAT_EQ(eye.LocalPosition().x, 5);
    Wait(1.3f);
    EXPECT_EQ(eye.LocalPosition().x, 0);
}

TEST_F(StreetView, TheBuildingPlaysItsExitClipBeforeItsEnterClip) {
    ShowStreet();
    The<StreetViewEnvironment>().PlayExitThenEnter();
    Wait(0.45f);
    EXPECT_LT(shown->Find("house")->LocalScale().x, 0.5f);
    Wait(1);
    EXPECT_FLOAT_EQ(shown->Find("house")->LocalScale().x, 2);
}

TEST_F(StreetView, OnlyAnOwnedPlantWithoutABattleChats) {
    BeginWithPlants(3);
    const auto places = NewModel<StreetViewPlantModelCollection>("Plants", 3);
    places->At(0).SetValue(Plant(1), true, true);
    places->At(1).SetValue(Plant(2), false, false);
    places->At(2).SetValue(Plant(3), false, true);
    EXPECT_THAT(places->GetValidPlantsForChatterMessages(), ElementsAre(3));
    const auto line = Parse<PlantChatterMessageDefinition>("PlantId: 3");
    EXPECT_EQ(places->GetSpawnPointIndexFromMessage(&line), 2);
    EXPECT_EQ(places->GetPlantAliasAt(3), "");

    places->At(1).PlayCelebrateAnimation();
    EXPECT_EQ(
        places->At(1).TryGetModel<UnitAnimationModel>(UIDataKeyRoot("Plant.CurrentAnimation"))->Animation(),
        UnitAnimationType::Stopped);
}

TEST_F(StreetView, ASkirmishShowsItsBossOnlyInABossBattle) {
    AddZombie(7);
    Begin();
    ZombieInfo* boss = Get<ZombieDataManager>().GetZombieInfoById(7);
    SkirmishInfo skirmish{
        .ZombieLevel = 3, .PlayerFacingDifficultyValue = -1, .CurrentStage = 5, .StagesComplete = 1};
    const auto place = NewModel<StreetViewZombieSpawnPointModel>(0, &skirmish, boss);
    const auto find = [&](const char* key) { return place->TryGetModel<IntModel>(UIDataKeyRoot(key)); };
    EXPECT_EQ(find("Skirmish.ZombiePower")->AsInt(), 0);
    EXPECT_EQ(find("Skirmish.CurrentStage")->AsInt(), 5);
    EXPECT_FALSE(find("Skirmish.BossZombie.CurrentLevel"));
    skirmish.IsMiniBossBattle = true;
    place->SetValue(&skirmish, boss);
    EXPECT_EQ(find("Skirmish.BossZombie.CurrentLevel")->AsInt(), 3);
    place->SetValue(nullptr, nullptr);
    EXPECT_FALSE(find("Skirmish.CurrentStage"));

    const auto tile = NewModel<SkirmishModel>("");
    tile->SetValue(skirmish, boss);
    EXPECT_EQ(tile->TryGetModel<IntModel>("CurrentStage")->AsInt(), 2);
}

}  // namespace

}  // namespace Tallow
