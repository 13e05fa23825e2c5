/*
 * Checks where components that fit or follow objects put them on the screen. Each test shows
 * objects written as JSON, changes the screen or an object where needed, lets the frames settle
 * and compares the result. Sizes in the JSON are in canvas units, but RectOf gives pixels. In the
 * window of 1280 by 720, whose center is {640, 360}, a canvas unit is two thirds of a pixel.
 */
#include "client/ui/interaction/TutorialTargetingIdSystem.h"
#include "client/ui/kit/Kit_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

using Engine::Hand;

class ScreenFit : public KitTest {
  protected:
    // The camera shows each unit of the world as 72 pixels.
    ScreenFit() {
        camera.SetTag("MainCamera");
        camera.SetPosition({0, 0, -10});
        camera.Add<Engine::Camera>();
    }

    static Engine::Rect RectOf(const char* name) { return Engine::Canvas::ScreenRectOf(Hand::Find(name)); }

    Engine::SceneObject& camera = Engine::SceneObject::Create("camera");
};

// The rectangle measures 200 by 40 pixels around {1240, 6.67}, so it sticks out by 60 pixels on
// the right and 13.33 below. ScreenAnchorRect divides by the scale factor, which moves it by -90
// and 20 units.
TEST_F(ScreenFit, ARectangleIsPushedBackByItsOverhang) {
    Show(
        R"({"size": [0, 0], "position": [900, -530], "children": [{"id": "it", "size": [300, 60], "components": [{"type": "ScreenAnchorRect"}]}]})");
    EXPECT_NEAR(RectOf("it").Max().x, 1280, 0.01f);
    EXPECT_NEAR(RectOf("it").y, 0, 0.01f);
}

TEST_F(ScreenFit, ABackdropCoversEveryScreenInItsOwnShape) {
    Show(
        R"({"anchors": [0, 0, 1, 1], "size": [0, 0], "children": [{"id": "it", "margins": [0, 0, 0, 0], "components": [
            {"type": "UIImage", "sprite": "atlas.ui.logo"}, {"type": "CoversParent"}]}]})");
    const Engine::Vector2 native = The<Engine::UIImage>().NativeSize();
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {1560, 300}, {300, 768}}) {
        Engine::Screen::Resize(width, height);
        Settle();
        const Engine::Rect rect = RectOf("it");
        EXPECT_NEAR(rect.width / rect.height, native.x / native.y, 0.001f);
        // If the smaller surplus is zero, one side fits exactly and the other doesn't fall short.
        EXPECT_NEAR(std::min(rect.width - width, rect.height - height), 0, 0.01f);
        EXPECT_LT(Distance(rect.Center(), Engine::Vector2(width, height) * 0.5f), 0.01f);
    }
}

// Both drawings have the same size and differ just in their pivot, so DrawnToScale must compare
// the pivot as well as the size.
TEST_F(ScreenFit, EachDrawingHasItsOriginAtTheObjectEvenIfTheLastOneHadTheSameSize) {
    Show(
        R"({"anchors": [0, 0, 1, 1], "size": [0, 0], "children": [{"id": "it", "anchors": [0.5, 0.5, 0.5, 0.5], "components": [
            {"type": "UIImage", "sprite": "atlas.ui.logo"}, {"type": "DrawnToScale"}]}]})");
    for (const Engine::Vector2 origin : {Engine::Vector2{0.5f, -1}, {0.25f, 2}}) {
        auto& image = The<Engine::UIImage>();
        // A copy, so that the new pivot doesn't change the sprite of the loaded atlas.
        const auto drawing = std::make_shared<Engine::Sprite>(*image.Sprite());
        drawing->pivot = origin;
        image.SetSprite(drawing);
        Settle();
        const Engine::Rect rect = RectOf("it");
        // A pivot may lie outside the drawing. With {0.5, -1}, the rectangle starts one whole
        // height above the object's position.
        EXPECT_LT(Distance(rect.Min() + rect.Size() * origin, {640, 360}), 0.01f);
    }
}

// Half the width at a distance of one unit is tan(30°) * 16 / 9 = 1.0264. At 1024 by 768 the
// aspect ratio is 4 / 3, so the angle becomes 2 * atan(1.0264 / 1.3333) = 75.18°.
TEST_F(ScreenFit, ACameraKeepsTheWidthOfItsView) {
    Show(
        R"({"components": [{"type": "Camera", "fieldOfView": 60}, {"type": "SetFovFromAspectRatio", "_intendedAspectRatio": [16, 9]}]})");
    EXPECT_NEAR(The<Engine::Camera>().FieldOfView, 60, 0.01f);
    Engine::Screen::Resize(1024, 768);
    Settle();
    EXPECT_NEAR(The<Engine::Camera>().FieldOfView, 75.18f, 0.01f);
}

// Both targets have the id that the binder makes from the model's value 2 and its format, "lane2".
TEST_F(ScreenFit, AMarkerFollowsTheTargetThatWasEnabledLastAndWaitsAtTheEdge) {
    Add<IntModel>("Lane", 2);
    Show(R"({"children": [
        {"id": "first", "components": [{"type": "WorldToScreenUiTarget", "_id": "lane2"}]},
        {"id": "second", "components": [{"type": "WorldToScreenUiTarget", "_id": "lane2"}]},
        {"id": "marker", "size": [60, 60], "pivot": [0, 0], "children": [{"id": "leftTail"}], "components": [{"type": "CanvasGroup"},
          {"type": "WorldToScreenUiForceOnscreenController", "leftRange": [0.6, 0.9], "leftTailRectTransform": "@leftTail"},
          {"type": "WorldToScreenUiIdBinder", "DataKey": "Lane", "_format": "lane{0}"}]}]})");
    Hand::Find("first").SetPosition({-30, 0, 0});
    Hand::Find("second").SetPosition({1, 1, 0});
    Settle();
    // The second target is one unit right of and above the center, so the marker is at 640 + 72
    // and 360 + 72. It is invisible as long as its target is on the screen.
    EXPECT_LT(Distance(RectOf("marker").Center(), {712, 432}), 0.01f);
    EXPECT_EQ(The<Engine::CanvasGroup>().Alpha, 0);

    Hand::Find("second").SetActive(false);
    Settle();
    // The first target takes over, far beyond the left edge at a height of 360. That is below
    // leftRange, which starts at 0.6 * 720 = 432, so the marker's lower corner waits 30 pixels
    // above this and 30 from the edge.
    EXPECT_LT(Distance(RectOf("marker").Min(), {30, 462}), 0.01f);
    EXPECT_EQ(The<Engine::CanvasGroup>().Alpha, 1);
    EXPECT_TRUE(IsShown("leftTail"));
}

TEST_F(ScreenFit, TargetsAreFoundOnTheCanvasAndInTheWorld) {
    auto& targets = Get<ITutorialTargetingSystem>();
    Show(
        R"({"size": [300, 60], "pivot": [0, 0], "components": [{"type": "TutorialTargetId", "_id": "BAR"}]})");
    Engine::SceneObject& pot = Engine::SceneObject::Create("pot");
    pot.SetPosition({-1, 0, 0});
    targets.RegisterObject("POT", pot);
    // A target on the canvas is found at its center: half of 200 by 40 pixels from {640, 360}. The
    // object in the world is one unit, or 72 pixels, left of the center.
    EXPECT_LT(Distance(targets.GetScreenPosition("BAR"), {740, 380}), 0.01f);
    EXPECT_LT(Distance(targets.GetScreenPosition("POT"), {568, 360}), 0.01f);
    // The offset is half the size in the given direction, in canvas units and not in pixels.
    EXPECT_EQ(targets.GetOffsetPosition("BAR", {1, -1}), (Engine::Vector2{150, -30}));
    shown->SetActive(false);
    EXPECT_FALSE(targets.HasRegisteredObject("BAR"));
    // An id without a registered object gives the zero vector instead of an error.
    EXPECT_EQ(targets.GetScreenPosition("BAR"), Engine::Vector2());
}

// The texture follows the size in canvas units, not in pixels, and fractions are cut off. The
// second half checks that an image without any size still has a texture.
TEST_F(ScreenFit, AnIsolatedSceneGetsATextureOfTwiceItsImage) {
    Show(R"({"size": [150.6, 100.2], "components": [{"type": "RawImage"},
        {"type": "IsolatedSceneRenderer", "_rawImage": "@", "_sceneCamera": "@eye"}], "children": [{"id": "eye", "components": [{"type": "Camera"}]}]})");
    EXPECT_EQ(The<Engine::Camera>().PixelSize(), (Engine::Vector2{301, 200}));
    shown->SetSize({0, 0});
    Settle();
    EXPECT_EQ(The<Engine::RawImage>().Texture()->Width(), 1);
}

}  // namespace
}  // namespace Tallow
