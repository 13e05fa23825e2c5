#include "app/BattleScene.h"

#include "app/App_testing.h"
#include "engine/platform/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Offscreen.h"

namespace {

using namespace Engine;

// The colours of the drawings at the points where the tests look.
constexpr Color kHealth{0.5f, 0.9f, 0.35f, 1}, kLostHealth{0.2f, 0.15f, 0.3f, 1}, kFrame{1, 1, 1, 1},
    kPaper{1, 0.95f, 0.85f, 1};

MATCHER_P(IsNear, color, "") { return std::hypot(arg.r - color.r, arg.g - color.g, arg.b - color.b) < 0.15f; }

class BattleSceneTest : public AppTest {
  protected:
    static void Play(float seconds) {
        for (float time = 0; time < seconds; time += 1 / 30.0f)
            Step(1 / 30.0f);
    }

    static Image TakePicture() {
        Offscreen screen;
        Camera::Main()->Draw();
        return screen.Read();
    }

    static void MovePointerTo(Vector3 world) {
        Input::Post(
            {.kind = InputEvent::Kind::PointerMove, .position = Camera::Main()->WorldToScreen(world).XY()});
    }

    static Color ColorAt(Vector3 world) {
        Vector3 point = Camera::Main()->WorldToScreen(world);
        return TakePicture().At(int(point.x), int(point.y));
    }
};

TEST_F(BattleSceneTest, MarksTheCellUnderThePointer) {
    BattleScene::Open();
    const Vector3 corner{-5, 0, -4}, cell{1, 0, 1.35f};
    const Vector3 inside = corner + cell * Vector3{4.3f, 0, 1.3f},
                  leftEdge = corner + cell * Vector3{4.06f, 0, 1.5f};
    Play(0.1f);
    EXPECT_THAT(ColorAt(leftEdge), testing::Not(IsNear(kFrame)));
    MovePointerTo(inside);
    Play(0.1f);
    EXPECT_THAT(ColorAt(leftEdge), IsNear(kFrame));
    MovePointerTo(inside + Vector3{0, 0, -3});  // off the board
    Play(0.1f);
    EXPECT_THAT(ColorAt(leftEdge), testing::Not(IsNear(kFrame)));
}

TEST_F(BattleSceneTest, ShowsHealthAndTheEndAndStartsOver) {
    const BattleScene& battle = BattleScene::Open();
    Play(1.5f);
    const SceneObject& bar = *Scene::GetAll<UnitView>().back()->Object().Find("health");
    const Vector3 left = bar.ToWorld({-0.25f, 0, 0}), right = bar.ToWorld({0.25f, 0, 0});
    EXPECT_THAT(ColorAt(right), IsNear(kHealth));
    Play(8);
    EXPECT_THAT(ColorAt(left), IsNear(kHealth));
    EXPECT_THAT(ColorAt(right), IsNear(kLostHealth));

    Play(15);
    EXPECT_TRUE(battle.HasEnded() && battle.IsWon());
    ASSERT_TRUE(Scene::Find("victory"));
    const Vector3 paper = Scene::Find("sign")->ToWorld({-1, 0.3f, 0});
    EXPECT_THAT(ColorAt(paper), IsNear(kPaper));

    Input::Post({.kind = InputEvent::Kind::KeyDown, .key = Key::R});
    Play(0.1f);
    Input::Post({.kind = InputEvent::Kind::KeyUp, .key = Key::R});
    EXPECT_FALSE(Scene::Get<BattleScene>()->HasEnded());
    EXPECT_THAT(ColorAt(paper), testing::Not(IsNear(kPaper)));
}

TEST_F(BattleSceneTest, TwoRunsGiveTheSamePicture) {
    auto play = [] {
        SceneObject& scene = BattleScene::Open().Object();
        Play(3.3f);
        Image picture = TakePicture();
        DestroyNow(scene);
        return picture;
    };
    const Image first = play();
    EXPECT_TRUE(play() == first);
}

}  // namespace
