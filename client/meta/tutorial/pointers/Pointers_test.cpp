#include "client/meta/tutorial/pointers/OverlayText.h"
#include "client/meta/tutorial/Tutorial_testing.h"
#include "engine/ui/Canvas.h"

namespace Tallow {
namespace {

using Engine::Vector2;

MATCHER_P(IsAt, point, "") { return Distance(arg, point) < 0.1f; }

// The screen has 1280 by 720 pixels, so a canvas unit is two thirds of a pixel. Run adds the buttons "LEFT"
// and "RIGHT", 400 canvas units to the left and to the right of the middle.
struct Pointers : TutorialTest {
    static constexpr float kScale = 2.0f / 3;
    static Vector2 Pixel(Vector2 units) { return Vector2{640, 360} + units * kScale; }
    static Vector2 PlaceOf(const char* name) { return Engine::Hand::Find(name).Position().XY(); }
    static Vector2 WayOf(const char* name) {
        return (Engine::Hand::Find(name).ToWorld({1, 0, 0}).XY() - PlaceOf(name)).Normalized();
    }
};

TEST_F(Pointers, AnArrowStandsBesideItsTargetAndPointsAtItWithoutBlockingTaps) {
    struct Case {
        std::string direction;
        Vector2 tip, way;
    };
    for (const auto& [direction, tip, way] : {Case{"WEST", {-300, 0}, {-1, 0}},
                                              {"NORTH_EAST", {-500, -50}, {1, 1}},
                                              {"SOUTH", {-400, 50}, {0, -1}}}) {
        Run("{ShowBouncingArrow: {TutorialTargetId: 'LEFT', Direction: 'COMPASS_DIRECTION_" + direction +
            "'}}");
        hand.Wait(1);
        EXPECT_THAT(PlaceOf("tutorialArrow"), IsAt(Pixel(tip))) << direction;
        EXPECT_THAT(WayOf("tutorialArrow"), IsAt(way.Normalized())) << direction;
        EXPECT_EQ(hand.Find("tutorialArrow").LocalScale().y, way.x < 0 ? -1 : 1) << direction;
        EXPECT_TRUE(hand.CanTouch("LEFT"));
    }
}

TEST_F(Pointers, ADraggingArrowRepeatsItsMoveUntilTheAwaitedEvent) {
    Run("{DragAndDrop: {StartTutorialTargetId: 'LEFT', EndTutorialTargetId: 'RIGHT', WaitForEvent: {EventId: "
        "'x'}}}");
    hand.Wait(0.4f);
    for (int round = 0; round < 2; ++round) {
        EXPECT_THAT(PlaceOf("tutorialArrow"), IsAt(Pixel({-400, 0})));
        EXPECT_TRUE(Sees("pressed") && !Sees("released"));
        hand.Wait(1.7f);
        EXPECT_THAT(PlaceOf("tutorialArrow"), IsAt(Pixel({400, 0})));
        EXPECT_TRUE(!Sees("pressed") && Sees("released"));
        hand.Wait(0.7f);
    }
    Scripts().HandleTutorialEvent("x");
    Settle();
    EXPECT_FALSE(Sees("tutorialArrow"));
}

TEST_F(Pointers, ATextStandsBesideItsTargetUntilTheNextTextReplacesIt) {
    Run(R"({ShowOverlayText: {Message: 'HOME_PLAY', HasTarget: true, TargetId: 'LEFT', PositionAnchorY: 0.5, PositionOffsetX: 10}},
           {WaitForEvent: {EventId: 'x'}}, {ShowOverlayText: {Message: 'Two', PositionAnchorX: 1, PositionAnchorY: 1}})");
    hand.Wait(0.5f);
    const float tail = hand.Find("tail").Size().x;
    EXPECT_EQ(hand.Read("overlayText"), "HOME_PLAY");
    EXPECT_THAT(PlaceOf("box"), IsAt(Pixel({-290 + tail, 0})));
    EXPECT_THAT(PlaceOf("tail"), IsAt(Pixel({-290 + tail / 2, 0})));
    EXPECT_THAT(WayOf("tail"), IsAt(Vector2{-1, 0}));
    EXPECT_TRUE(hand.CanTouch("RIGHT"));

    Scripts().HandleTutorialEvent("x");
    hand.Wait(0.5f);
    EXPECT_EQ(Engine::Hand::FindAll("box").size(), 1u);
    EXPECT_THAT(Engine::Canvas::ScreenRectOf(hand.Find("box")).Max(), IsAt(Vector2{1280, 720}));
    EXPECT_FALSE(Sees("tail"));
}

TEST_F(Pointers, AScrimShrinksToItsTargetAndIsHiddenWithoutATarget) {
    Run("{ShowScrimCutout: {TargetId: 'LEFT'}}, {WaitForEvent: {EventId: 'x'}}, {ShowScrimCutout: {TargetId: "
        "'NONE'}}");
    Settle(3);
    EXPECT_GT(hand.Find("cutout").Size().x, 500);
    hand.Wait(1);
    EXPECT_EQ(hand.Find("cutout").Size(), (Vector2{200, 100}));
    EXPECT_THAT(PlaceOf("cutout"), IsAt(Pixel({-400, 0})));
    EXPECT_TRUE(hand.CanTouch("RIGHT"));
    Scripts().HandleTutorialEvent("x");
    hand.Wait(1);
    EXPECT_FALSE(Sees("cutout") || Scripts().IsActive());
}

TEST_F(Pointers, ANarrativeIgnoresTapsInItsFirstHalfSecond) {
    Teach("");
    NonLocalizedTextOverlayAction narrative("Once upon a time");
    narrative.ShowPopup([this] { Tell("over"); });
    hand.Wait(0.3f);
    hand.Tap("tapToContinue");
    hand.Wait(0.5f);
    EXPECT_EQ(TakeStory(), "");
    hand.Tap("tapToContinue");
    EXPECT_EQ(TakeStory(), "over");
    EXPECT_FALSE(Sees("overlayText") || IsInputBlocked());
}

TEST_F(Pointers, ATemplateThatCannotBeLoadedDoesNotStopTheTutorial) {
    Teach("");
    TutorialOverlay overlay("prefab.Tutorial.NoSuchThing", "Test");
    overlay.Show([this](Engine::SceneObject&) { Tell("configured"); }, [this] { Tell("shown"); });
    Settle();
    EXPECT_EQ(TakeStory(), "shown");
    EXPECT_FALSE(IsInputBlocked());
    EXPECT_THAT(TakeErrors(), testing::Contains(testing::HasSubstr("Unable to load")));
}

}  // namespace
}  // namespace Tallow
