#include "client/combat/board/BoardComponents.h"
#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/cameras/CameraManager.h"
#include "client/combat/presentation/cameras/EstablishingShotsPlayer.h"
#include "client/combat/presentation/cameras/ScreenShake.h"
#include "client/combat/presentation/Presentation_testing.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/platform/Screen.h"

namespace Tallow {
namespace {

struct Cameras : PresentationTest {
    std::shared_ptr<const EstablishingShotsConfig> shots =
        Engine::Assets::Load<EstablishingShotsConfig>("data.shots.Opening");
    EstablishingShotsPlayer player{camera, shots, [](bool) {}};
    int completions = 0;

    void Play() {
        player.Play(true, [this] { ++completions; });
    }
    void ExpectFramedForPlay() {
        EXPECT_FLOAT_EQ(camera.OrthographicSize, 4);
        EXPECT_NEAR(camera.Object().Position().x, -0.889f, 1e-3f);
        EXPECT_NEAR(cameraUtils.WorldToScreenPosition(BoardPositionUtils::BoardBottomLeftWorldPosition).y,
                    120, 0.1f);
    }
};

TEST_F(Cameras, TheShotsMoveWithoutAJumpInAnyWindowAndEndWhereTheBattleIsPlayed) {
    objects.Create("prefab.Board_LawnDemo");
    for (auto [width, height] : {std::pair{720, 1280}, {1024, 768}, {1600, 720}, {1280, 720}}) {
        SCOPED_TRACE(width);
        Engine::Screen::Resize(width, height);
        completions = 0;
        Play();
        Engine::Step(kFrame);
        for (int frame = 0; completions == 0; ++frame) {
            ASSERT_LT(frame, 200);
            const Vector3 before = camera.Object().Position();
            const float size = camera.OrthographicSize;
            Engine::Step(kFrame);
            EXPECT_LT(Distance(camera.Object().Position(), before), 0.5f) << frame;
            EXPECT_NEAR(camera.OrthographicSize / size, 1, 0.1f) << frame;
            if (frame % 40 == 0) KeepPicture("shots-" + std::to_string(frame));
        }
    }
    ExpectFramedForPlay();
}

TEST_F(Cameras, TheShotsMoveWithoutAJumpAfterAChangeOfTheWindow) {
    objects.Create("prefab.Board_LawnDemo");
    Play();
    Run(1);
    Engine::Screen::Resize(720, 1280);
    Engine::Step(kFrame);
    while (completions == 0) {
        const float size = camera.OrthographicSize;
        Engine::Step(kFrame);
        EXPECT_NEAR(camera.OrthographicSize / size, 1, 0.1f);
    }
}

TEST_F(Cameras, EachTapSkipsAShot) {
    const auto twoShots = std::make_shared<EstablishingShotsConfig>(*shots);
    twoShots->Shots.push_back(twoShots->Shots[0]);
    EstablishingShotsPlayer flight{camera, twoShots, [](bool) {}};
    flight.Play(true, [this] { ++completions; });
    flight.SkipShot();
    EXPECT_EQ(completions, 0);
    flight.SkipShot();
    flight.SkipShot();
    Settle();
    EXPECT_EQ(completions, 1);
    ExpectFramedForPlay();
}

TEST_F(Cameras, ShotsCompleteWithoutAnAdjuster) {
    Engine::DestroyNow(*camera.Object().Get<CombatCameraResolutionAdjuster>());
    Play();
    Run(5);
    EXPECT_EQ(completions, 1);
}

TEST_F(Cameras, ConvertEveryCellToTheScreenAndBackInAnyWindow) {
    BoardInclineMap::InclinesByColumn inclines;
    inclines[3] = SLOPE_UP_RIGHT_TO_LEFT;
    BoardInclineMap ground;
    ground.SetElevationData(inclines, 2000);
    cameraUtils.SetElevation(&ground);
    player.AdjustCamera();

    for (auto [width, height] : {std::pair{1280, 720}, {800, 900}, {2400, 700}}) {
        Engine::Screen::Resize(width, height);
        Settle(1);
        for (GridCell cell : Sim::UnitGridCellArea{0, 8, 4, 0}) {
            const Vector3 centre = BoardPositionUtils::SimToWorldPosition(ground.GetFloorPosition(cell));
            const Vector3 onScreen = cameraUtils.WorldToScreenPosition(centre);
            EXPECT_TRUE(Engine::Rect(0, 0, width, height).Contains(onScreen.XY()))
                << width << cell.ToString();
            EXPECT_NEAR(Distance(cameraUtils.ScreenToWorldPosition(onScreen), centre), 0, 1e-3f)
                << cell.ToString();
        }
    }
}

TEST_F(Cameras, TheLawnStaysNearTheMiddleInAnyWindow) {
    objects.Create("prefab.Board_LawnDemo");
    player.AdjustCamera();
    constexpr float kMiddle = -0.5f;
    for (auto [width, height, offset] :
         {std::tuple{1024, 768, 0.75f}, {1280, 720, 0.389f}, {1560, 720, 0.667f}, {2560, 720, 0.75f}}) {
        Engine::Screen::Resize(width, height);
        Settle(1);
        EXPECT_NEAR(kMiddle - camera.Object().Position().x, offset, 1e-3f) << width;
        KeepPicture("lawn-" + std::to_string(width));
    }
}

TEST_F(Cameras, AHillRisesNoHigherOnTheScreenThanAFlatLawn) {
    const auto farCorner = [&] {
        player.AdjustCamera();
        Vector3 corner = BoardPositionUtils::BoardTopRightWorldPosition;
        corner.y = cameraUtils.GetFloorHeight(BoardPositionUtils::GridCellToWorldPosition({4, 8}));
        return cameraUtils.WorldToScreenPosition(corner).y;
    };
    const float flat = farCorner();
    RaiseHill();
    EXPECT_NEAR(farCorner(), flat, 0.1f);
    cameraUtils.SetElevation(nullptr);
    farCorner();
    ExpectFramedForPlay();
}

TEST_F(Cameras, TheCelebrationBeginsWithoutAJumpInAnyWindow) {
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {1560, 720}}) {
        Engine::Screen::Resize(width, height);
        player.AdjustCamera();
        const float size = camera.OrthographicSize;
        const Vector3 position = camera.Object().Position();
        EstablishingShotsPlayer celebration{
            camera, Engine::Assets::Load<EstablishingShotsConfig>("data.shots.Celebration"), [](bool) {}};
        celebration.Play(false, [] {});
        Engine::Step(kFrame);
        EXPECT_NEAR(camera.OrthographicSize, size, 0.05f) << width;
        EXPECT_LT(Distance(camera.Object().Position(), position), 0.1f) << width;
        Run(2);
        EXPECT_NEAR(camera.OrthographicSize, 3.2f, 0.01f) << width;
    }
}

TEST_F(Cameras, ABlastShakesTheCameraForAWhile) {
    effects.SpawnVfx({"vfx.Blast", {}});
    Settle(2);
    cameraUtils.ScreenShakeController()->OnUpdate(kFrame);
    EXPECT_NE(camera.Object().LocalPosition(), Vector3());
    cameraUtils.ScreenShakeController()->OnUpdate(1);
    EXPECT_EQ(camera.Object().LocalPosition(), Vector3());
}

TEST_F(Cameras, TheFallbackReplacesADestroyedCamera) {
    Initialize<CameraManager>();
    auto& cameras = Get<CameraManager>();
    cameras.SetMainCamera(&camera);
    cameras.ClearMainCamera(cameras.FallbackCamera());
    EXPECT_EQ(cameras.MainCamera(), &camera);

    Engine::DestroyNow(camera.Object());
    EXPECT_TRUE(cameras.IsMainCameraFallbackOrInvalid());
    EXPECT_NE(cameras.MainCamera(), nullptr);
}

}  // namespace
}  // namespace Tallow
