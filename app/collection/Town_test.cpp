#include "app/Player_testing.h"
#include "client/combat/presentation/cameras/CameraManager.h"
#include "client/meta/progression/town/RoamlyMapCameraFocuser.h"
#include "client/meta/progression/town/RoamlyMapEnviornmentController.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"
#include "engine/render/Camera.h"

namespace Tallow {

namespace {

struct Town : PlayerTest {
    static CameraManager& Cameras() { return Player::Get<CameraManager>(); }
    static float CameraX() { return Cameras().MainCamera()->Object().Position().x; }

    // Swipes across the sky, which has no controls.
    void Swipe(float pixels) {
        player.Hand().Press({640 - pixels / 2, 420});
        player.Hand().MoveTo({640 + pixels / 2, 420}, 6);
        player.Hand().Release();
    }
};

TEST_F(Town, PansWithASwipeAndSpringsBackFromItsEnds) {
    player.ReachHub();
    player.SavePicture("town");
    Swipe(60);
    player.Wait(1);
    EXPECT_LT(CameraX(), -0.3f);
    EXPECT_GT(CameraX(), -10);
    for (float side : {-1, 1}) {
        for (int i = 0; i < 5; ++i)
            Swipe(-600 * side);
        EXPECT_GT(CameraX() * side, 10);
        EXPECT_LT(CameraX() * side, 30) << "the lawn ends";
        player.Wait(1.5);
        EXPECT_FLOAT_EQ(CameraX(), 10 * side);
        player.SavePicture(side < 0 ? "town-west" : "town-east");
    }

    auto& focuser = Player::Get<RoamlyMapCameraFocuser>();
    const float homeX = focuser.GetTargetTransform("home")->Position().x;
    focuser.FocusCameraToTutorialTarget("home", 0);
    Swipe(-200);
    EXPECT_TRUE(focuser.IsFocusing());
    player.Wait(0.5);
    EXPECT_NEAR(CameraX(), homeX, 2) << "the swipe has held it up";
    player.Wait(0.6);
    EXPECT_FALSE(focuser.IsFocusing());
    EXPECT_FLOAT_EQ(CameraX(), homeX);
    focuser.SetCameraPositionToTutorialTarget("tower");
    EXPECT_FLOAT_EQ(CameraX(), focuser.GetTargetTransform("tower")->Position().x);

    player.Navigate("enter_empty");
    EXPECT_TRUE(Cameras().IsMainCameraFallbackOrInvalid());
    RoamlyMapEnviornmentController town(Player::Get<IAssetManager>(), Cameras());
    int answers = 0;
    town.ShowTownMap([&] { ++answers; });
    player.WaitUntil("the town", [&] { return answers == 1; });
    town.ShowTownMap([&] { ++answers; });
    EXPECT_EQ(answers, 2);
    EXPECT_FALSE(Cameras().IsMainCameraFallbackOrInvalid());
    town.HideTownMap({});
    EXPECT_TRUE(Cameras().IsMainCameraFallbackOrInvalid());
}

}  // namespace

}  // namespace Tallow
