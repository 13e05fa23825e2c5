#include "engine/ui/Canvas.h"

#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Offscreen.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Mask.h"
#include "engine/ui/UIImage.h"

namespace Engine {
namespace {

constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

class CanvasTest : public SceneTest {
  protected:
    ~CanvasTest() override { Screen::Resize(1280, 720); }

    // Creates an object; `rect` is relative to the lower left corner of its parent.
    static SceneObject& Box(std::string name, SceneObject& parent, Rect rect) {
        SceneObject& object = SceneObject::Create(std::move(name), &parent);
        object.SetAnchors({0, 0}, {0, 0});
        object.SetOffsets(rect.Min(), rect.Max());
        return object;
    }
    static UIImage& Paint(std::string name, SceneObject& parent, Rect rect, Color color = kWhite) {
        auto& image = Box(std::move(name), parent, rect).Add<UIImage>();
        image.SetColor(color);
        return image;
    }

    // Draws a frame and returns a letter for the colour of each point, such as 'r' for red, 'w' for white and
    // '.' for black.
    std::string Shown(std::initializer_list<Vector2> points) {
        Step(0.1f);
        Image picture = screen.Read();
        std::string letters;
        for (Vector2 point : points) {
            Color color = picture.At(point.x, point.y);
            letters += ".rgybmcw"[(color.r > 0.6f) + 2 * (color.g > 0.6f) + 4 * (color.b > 0.6f)];
        }
        return letters;
    }
    static std::string Touched(Vector2 point) {
        std::vector<Graphic*> touched;
        Canvas::FindTouched(point, touched);
        std::string names;
        for (Graphic* graphic : touched)
            names += graphic->Object().Name();
        return names;
    }

    Offscreen screen{100, 100};
    SceneObject& root = SceneObject::Create("canvas");
    Canvas& canvas = root.Add<Canvas>();
};

TEST_F(CanvasTest, FollowsTheScreenAsItsScalerSaysAndItsWorldIsInPixels) {
    root.Add<CanvasScaler>();
    SceneObject& corner = Box("corner", root, {0, 0, 300, 300});
    Screen::Resize(1280, 720);
    Step(0.1f);
    EXPECT_NEAR(root.Size().x, 1920, 0.01f);
    EXPECT_NEAR(corner.Position().y, 100, 0.01f);

    Screen::Resize(1024, 768);
    Step(0.1f);
    EXPECT_NEAR(root.Size().y, 1440, 0.01f);
    EXPECT_NEAR(Canvas::ScreenRectOf(corner).Max().x, 160, 0.01f);
}

TEST_F(CanvasTest, WhatIsDrawnInFrontIsTouchedFirst) {
    Paint("r", root, {0, 0, 60, 100}, kRed);
    auto& nested = Paint("g", root, {20, 0, 80, 100}, kGreen).Object().Add<Canvas>();
    SceneObject& other = SceneObject::Create("other");
    other.Add<Canvas>();
    Paint("b", other, {40, 0, 40, 100}, kBlue);
    EXPECT_EQ(Shown({{10, 50}, {30, 50}, {50, 50}}), "rgb");
    EXPECT_EQ(Touched({50, 50}), "bgr");

    other.MoveToFirst();
    EXPECT_EQ(Touched({50, 50}), "grb");
    nested.OverridesSorting = true;
    nested.SortingOrder = -1;
    EXPECT_EQ(Shown({{50, 50}, {70, 50}, {90, 50}}), "rbg");
    EXPECT_EQ(Touched({50, 50}), "rbg");

    canvas.CatchesTouches = false;
    EXPECT_EQ(Shown({{50, 50}}) + Touched({50, 50}), "rb");
    canvas.CatchesTouches = true;
    canvas.SetEnabled(false);
    EXPECT_EQ(Shown({{10, 50}, {50, 50}, {90, 50}}) + Touched({50, 50}), ".b.b");
}

TEST_F(CanvasTest, GroupsPassOnTheirOpacityAndTheirLocks) {
    SceneObject& outer = Box("outer", root, {0, 0, 100, 100});
    SceneObject& inner = Paint("w", outer, {0, 0, 100, 100}).Object();
    auto& group = outer.Add<CanvasGroup>();
    auto& own = inner.Add<CanvasGroup>();
    group.Alpha = own.Alpha = 0.5f;
    group.IsInteractable = group.BlocksTouches = false;
    Step(0.1f);
    EXPECT_NEAR(screen.Read().At(50, 50).r, 0.25f, 0.01f);
    EXPECT_FALSE(CanvasGroup::AllowInteraction(inner));
    EXPECT_EQ(Touched({50, 50}), "");

    own.IgnoresParentGroups = true;
    EXPECT_EQ(CanvasGroup::AlphaOf(inner), 0.5f);
    EXPECT_TRUE(CanvasGroup::AllowInteraction(inner));
    EXPECT_EQ(Touched({50, 50}), "w");
}

TEST_F(CanvasTest, WhatIsMaskedOrCollapsedIsNeitherDrawnNorHit) {
    SceneObject& outer = Box("outer", root, {0, 0, 50, 100});
    SceneObject& inner = Box("inner", outer, {30, 0, 50, 100});
    outer.Add<Mask>();
    inner.Add<Mask>();
    SceneObject& white = Paint("w", inner, {-200, 0, 400, 100}).Object();
    EXPECT_EQ(Shown({{20, 50}, {40, 50}, {60, 50}}), ".w.");
    EXPECT_EQ(Touched({20, 50}) + Touched({40, 50}) + Touched({60, 50}), "w");

    white.SetLocalScale({0, 0, 0});
    EXPECT_EQ(Shown({{40, 50}}) + Touched({40, 50}), ".");
    white.SetLocalScale({1, 1, 0});
    EXPECT_EQ(Shown({{40, 50}}) + Touched({40, 50}), "ww");

    inner.SetAnchoredPosition({90, 50});
    EXPECT_EQ(Shown({{20, 50}, {40, 50}, {80, 50}}) + Touched({80, 50}), "...");
}

TEST_F(CanvasTest, AMaskFadesWhatGoesOnBeyondItsEdges) {
    SceneObject& view = Box("view", root, {0, 20, 100, 60});
    view.Add<Mask>().Fade = 20;
    SceneObject& content = Box("content", view, {});
    UIImage& row = Paint("row", content, {0, -1000, 100, 3000});
    const auto shown = [&](float lower, float upper) {
        content.SetOffsets({0, lower - 20}, {100, upper - 20});
        Step(0.1f);
        const Image picture = screen.Read();
        std::vector<int> tenths;
        for (int height : {22, 30, 50, 70, 78})
            tenths.push_back(std::lround(picture.At(50, height).r * 10));
        return tenths;
    };
    EXPECT_EQ(shown(20, 80), (std::vector{10, 10, 10, 10, 10})) << "at rest";
    EXPECT_EQ(shown(-500, 80), (std::vector{1, 5, 10, 10, 10}));
    EXPECT_EQ(shown(10, 300), (std::vector{3, 10, 10, 5, 1})) << "little is left below";

    row.SetColorMap(std::make_shared<Sprite>(std::make_shared<Texture>(Image{1, 1, {255, 255, 255, 255}})));
    EXPECT_EQ(shown(-500, 300), (std::vector{1, 5, 10, 5, 1})) << "with a colour map";
}

TEST_F(CanvasTest, ImagesFillEachWay) {
    UIImage& image = Paint("w", root, {0, 0, 100, 100});
    for (auto [fill, amount, shown] : {std::tuple{ImageFill::Rightwards, 0.5f, "..ww"},
                                       {ImageFill::Leftwards, 0.5f, "ww.."},
                                       {ImageFill::Upwards, 0.5f, ".ww."},
                                       {ImageFill::Downwards, 0.5f, "w..w"},
                                       {ImageFill::Clockwise, 0.0f, "...."},
                                       {ImageFill::Clockwise, 0.2f, "w..."},
                                       {ImageFill::Clockwise, 0.7f, "www."},
                                       {ImageFill::Anticlockwise, 0.45f, "..ww"},
                                       {ImageFill::Anticlockwise, 7.0f, "wwww"}}) {
        image.SetFill(fill);
        image.SetFillAmount(amount);
        EXPECT_EQ(Shown({{75, 75}, {75, 25}, {25, 25}, {25, 75}}), shown) << int(fill) << " " << amount;
    }
}

TEST_F(CanvasTest, ASlicedSpriteKeepsItsBordersAndAnUnslicedSpriteItsAspect) {
    Image frame{30, 30, {}};  // red, with a green middle
    for (int i = 0; i < 900; ++i) {
        uint8_t green = i % 30 / 10 == 1 && i / 300 == 1 ? 255 : 0;
        frame.pixels.insert(frame.pixels.end(), {uint8_t(255 - green), green, 0, 255});
    }
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(frame));
    sprite->border = {10, 10, 10, 10};
    UIImage& image = Paint("w", root, {0, 20, 100, 60});
    image.SetSprite(sprite);
    EXPECT_EQ(Shown({{8, 50}, {16, 50}, {84, 50}, {92, 50}, {50, 72}, {50, 66}}), "rggrrg");
    EXPECT_FLOAT_EQ(image.PreferredWidth(), 20);

    image.SetKeepsAspect(true);
    EXPECT_EQ(Shown({{16, 50}, {36, 50}, {50, 50}, {84, 50}}), ".rg.");
}

TEST_F(CanvasTest, ARawImageRepeatsAndShowsWhatWasUpdated) {
    auto texture = std::make_shared<Texture>(Image{2, 1, {255, 0, 0, 255, 0, 255, 0, 0}});
    auto& raw = Box("raw", root, {0, 0, 100, 100}).Add<RawImage>();
    raw.SetTexture(texture);
    raw.SetUvRect({0, 0, 2, 1});
    EXPECT_EQ(Shown({{12, 50}, {37, 50}, {62, 50}}), "r.r");
    texture->Update(1, 0, Image{1, 1, {0, 0, 255, 255}});
    EXPECT_EQ(Shown({{12, 50}, {37, 50}, {87, 50}}), "rbb");
}

TEST_F(CanvasTest, AWorldCanvasIsSeenAndTouchedThroughItsCameraBehindScreenCanvases) {
    SceneObject& eye = SceneObject::Create("eye");
    eye.SetTag("MainCamera");
    eye.SetPosition({100, 0, -10});
    eye.Add<Camera>();
    SceneObject& sign = SceneObject::Create("sign", nullptr, false);
    sign.Add<Canvas>().Mode = CanvasMode::World;
    sign.SetPosition({100, 0, 0});
    sign.SetLocalScale({0.01f, 0.01f, 0.01f});
    Paint("g", sign, {0, 0, 400, 400}, kGreen);
    sign.SetActive(true);
    Paint("r", root, {80, 0, 20, 100}, kRed);

    EXPECT_EQ(Shown({{40, 60}, {60, 60}, {85, 60}}), ".gr");
    EXPECT_EQ(Touched({40, 60}) + Touched({85, 60}), "rg");
}

struct SwitchesOffAtOnce : Component {
    void OnCreated() override { Object().SetActive(false); }
};

TEST_F(CanvasTest, AnObjectThatIsDeactivatedWhileItIsCreatedIsNoLongerListed) {
    SceneObject& object = SceneObject::Create("brief", nullptr, false);
    object.Add<SwitchesOffAtOnce>();
    object.Add<Camera>();
    object.Add<Canvas>();
    object.SetActive(true);
    DestroyNow(object);
    EXPECT_EQ(Shown({{50, 50}}), ".");
    EXPECT_FALSE(Camera::Main());
}

}  // namespace
}  // namespace Engine
