#include "engine/render/Camera.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/render/Offscreen.h"
#include "engine/render/Renderer.h"
#include "engine/render/ShaderGlobals.h"

namespace Engine {
namespace {

constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

// A camera that shows 10 x 10 units on 100 x 100 pixels, with 0, 0 in their centre, and squares for it to
// see.
class CameraTest : public SceneTest {
  protected:
    Camera& camera = SceneObject::Create("camera").Add<Camera>();

    CameraTest() { camera.Object().SetPosition({0, 0, -10}); }

    static SpriteRenderer& CreateSquare(Color color, Vector3 center, float size = 4) {
        static const auto white = std::make_shared<Texture>(Image{1, 1, {255, 255, 255, 255}});
        static const auto sprite = std::make_shared<Sprite>(white, 1);
        SceneObject& object = SceneObject::Create("square");
        object.SetPosition(center);
        object.SetLocalScale({size, size, 1});
        SpriteRenderer& square = object.Add<SpriteRenderer>();
        square.Sprite = sprite;
        square.Color = color;
        return square;
    }

    // Returns the colour of the pixel that shows this point of the plane z = 0.
    static Color ColorAt(const Image& picture, float x, float y) {
        return picture.At(50 + 10 * x, 50 + 10 * y);
    }

    Offscreen screen{100, 100};
};

TEST_F(CameraTest, DrawsByLayerThenOrderThenDistanceThenTree) {
    SpriteRenderer& far = CreateSquare(kRed, {0, 0, 5});
    SpriteRenderer& near = CreateSquare(kGreen, {0, 0, 1});
    auto colorOfFront = [&] {
        Step(0.1f);
        return ColorAt(screen.Read(), 0, 0);
    };
    EXPECT_EQ(colorOfFront(), kGreen);
    far.SortingOrder = 1;
    EXPECT_EQ(colorOfFront(), kRed);
    near.SortingLayer.number = 1;
    EXPECT_EQ(colorOfFront(), kGreen);
    near.SortingLayer.number = 0;
    near.SortingOrder = 1;
    near.Object().SetPosition({0, 0, 5});
    EXPECT_EQ(colorOfFront(), kGreen);
    near.Object().MoveToFirst();
    EXPECT_EQ(colorOfFront(), kRed);
}

TEST_F(CameraTest, EveryPartOfTheNearerGroupCoversTheFarther) {
    auto figure = [&](float z, Color body, Color limb, float reach) -> SceneObject& {
        SceneObject& object = CreateSquare(body, {0, 0, z}).Object();
        object.Add<DepthGroup>();
        SpriteRenderer& part = CreateSquare(limb, {2, 0, z + reach}, 2);
        part.SortingOrder = -reach;
        part.Object().SetParent(&object, Keep::WorldPlacement);
        return object;
    };
    SceneObject& near = figure(1, kRed, kGreen, 5);
    figure(2, kBlue, kWhite, -5);
    Step(0.1f);
    EXPECT_EQ(ColorAt(screen.Read(), 0, 0), kRed);
    EXPECT_EQ(ColorAt(screen.Read(), 1.5f, 0), kGreen);
    near.SetPosition({0, 0, 3});
    Step(0.1f);
    EXPECT_EQ(ColorAt(screen.Read(), 0, 0), kBlue);
}

TEST_F(CameraTest, AnEmptyStateHidesARendererAndAGlobalValueReachesTheShader) {
    SpriteRenderer& square = CreateSquare(kWhite, {0, 0, 0});
    square.States = {square.Sprite, nullptr};
    square.SetState(7);
    Step(0.1f);
    EXPECT_EQ(ColorAt(screen.Read(), 0, 0), kBlack);

    square.SetState(0);
    ShaderGlobals::Set("_WorldTint", kBlue);
    Step(0.1f);
    ShaderGlobals::Set("_WorldTint", kWhite);
    EXPECT_EQ(ColorAt(screen.Read(), 0, 0), kBlue);
}

TEST_F(CameraTest, ShowsOnlyItsSubjectItsLayersAndObjectsThatAnObserverActivatesForIt) {
    SpriteRenderer& square = CreateSquare(kRed, {0, 0, 0});
    SpriteRenderer& nearer = CreateSquare(kGreen, {0, 0, -1});
    camera.Subject = square.Object();
    Step(0.1f);
    EXPECT_EQ(ColorAt(screen.Read(), 0, 0), kRed);
    camera.Subject = nullptr;
    nearer.Object().SetActive(false);

    square.Object().SetLayer(3);
    camera.Layers = ~(1u << 3);
    Step(0.1f);
    EXPECT_EQ(ColorAt(screen.Read(), 0, 0), kBlack);

    // A second camera draws the square into a texture, which the first shows.
    Camera& inner = SceneObject::Create("inner").Add<Camera>();
    inner.Object().SetPosition({0, 0, -10});
    inner.Texture = std::make_shared<RenderTexture>(20, 20);
    inner.Background = kBlue;
    SpriteRenderer& mirror = CreateSquare(kWhite, {0, 0, 0}, 1);
    mirror.Sprite = std::make_shared<Sprite>(inner.Texture, 2);
    square.Object().SetActive(false);
    square.Object().SetLayer(0);

    struct : CameraObserver {
        Camera* camera;
        SceneObject* object;
        void OnBeforeCulling(Camera& drawing) override { object->SetActive(&drawing == camera); }
    } observer;
    observer.camera = &inner;
    observer.object = &square.Object();
    Camera::AddObserver(observer);
    Step(0.1f);
    Camera::RemoveObserver(observer);

    Image picture = screen.Read();
    EXPECT_EQ(ColorAt(picture, 0, 0), kRed);
    EXPECT_EQ(ColorAt(picture, 4, 4), kBlue);
}

TEST_F(CameraTest, MapsBetweenScreenAndWorldBothWays) {
    camera.Object().SetPosition({2, 10, -5});
    camera.Object().SetRotation(Quaternion::Euler({50, 0, 0}));
    for (bool isOrthographic : {true, false}) {
        camera.IsOrthographic = isOrthographic;
        // A point straight before the camera is in the middle. Of two points on the ground, the farther one
        // is higher.
        Vector3 middle = camera.WorldToScreen(camera.Object().ToWorld({0, 0, 7}));
        EXPECT_NEAR(middle.x, 50, 0.001f);
        EXPECT_NEAR(middle.y, 50, 0.001f);
        EXPECT_NEAR(middle.z, 7, 0.001f);
        EXPECT_GT(camera.WorldToScreen({0, 0, 6}).y, camera.WorldToScreen({0, 0, 5}).y);

        Ray ray = camera.ScreenToRay({30, 20});
        Vector3 ground = ray.At(Plane{{0, 1, 0}, {0, 0, 0}}.Distance(ray));
        EXPECT_NEAR(ground.y, 0, 0.001f);
        Vector3 back = camera.WorldToScreen(ground);
        EXPECT_NEAR(back.x, 30, 0.01f);
        EXPECT_NEAR(back.y, 20, 0.01f);
        EXPECT_NEAR(Distance(camera.ScreenToWorld(back), ground), 0, 0.001f);
    }
}

TEST_F(CameraTest, BlendsAndShades) {
    camera.Background = {0, 0.2f, 0.4f, 1};
    SpriteRenderer& square = CreateSquare(kWhite, {0, 0, 0});
    struct {
        Shader shader;
        Blend blend;
        Color color, emission, expected;
    } cases[] = {
        {Shader::Sprite, Blend::Normal, {1, 0, 0, 0.5f}, kClear, {0.5f, 0.1f, 0.2f, 1}},
        {Shader::Sprite, Blend::Additive, {1, 0, 0, 0.5f}, kClear, {0.5f, 0.2f, 0.4f, 1}},
        {Shader::Sprite, Blend::Multiply, {1, 0.5f, 0.5f, 1}, kClear, {0, 0.1f, 0.2f, 1}},
        {Shader::Emission, Blend::Normal, {0.2f, 0.2f, 0.2f, 1}, {0.6f, 0, 3, 1}, {0.8f, 0.2f, 1, 1}},
    };
    for (auto [shader, blend, color, emission, expected] : cases) {
        square.Shader = shader;
        square.Blend = blend;
        square.Color = color;
        square.Emission = emission;
        Step(0.1f);
        Color seen = ColorAt(screen.Read(), 0, 0);
        for (float Color::* channel : {&Color::r, &Color::g, &Color::b, &Color::a})
            EXPECT_NEAR(seen.*channel, expected.*channel, 0.005f);
    }
}

TEST_F(CameraTest, AColourMapGivesEachBrightnessItsColour) {
    struct Mapped : Drawable {
        Texture map{Image{4, 1, {0, 0, 0, 255, 255, 0, 0, 255, 0, 0, 255, 255, 0, 0, 0, 255}}};
        Texture greys{Image{2, 1, {0, 0, 0, 255, 255, 255, 255, 255}}};

        void Draw(DrawList& list, const Camera&) const override {
            DrawStyle style{.texture = &greys, .colorMap = &map, .shader = Shader::ColorMap};
            Vector4 middleOfMap{0.375f, 0, 0.625f, 1};  // from the red to the blue pixel
            auto corner = [&](float x, float y) {
                return Vertex{{4 * x, 4 * y}, {x + 0.5f, y + 0.5f}, kWhite, middleOfMap};
            };
            list.AddQuad(
                SortingKey(list), style,
                {corner(-0.5f, -0.5f), corner(0.5f, -0.5f), corner(-0.5f, 0.5f), corner(0.5f, 0.5f)});
        }
    };
    SceneObject::Create("mapped").Add<Mapped>();
    Step(0.1f);
    Image picture = screen.Read();
    EXPECT_EQ(ColorAt(picture, -1.9f, 0), kRed);
    EXPECT_EQ(ColorAt(picture, 1.8f, 0), kBlue);
}

TEST_F(CameraTest, LinesAndMeshesCoverTheirShape) {
    LineRenderer& line = SceneObject::Create("line").Add<LineRenderer>();
    line.Sprite = CreateSquare(kRed, {100, 0, 0}).Sprite;
    line.Points = {{-4, 0}, {0, 0}, {4, 4}};
    line.Width = 1;
    MeshRenderer& mesh = SceneObject::Create("mesh").Add<MeshRenderer>();
    mesh.Sprite = line.Sprite;
    mesh.Color = kGreen;
    auto triangle = std::make_shared<Mesh>();
    triangle->points = {{0, 0}, {2, 0}, {0, 2}};
    triangle->uvs = {{0, 0}, {1, 0}, {0, 1}};
    triangle->triangles = {0, 1, 2};
    mesh.Mesh = triangle;
    mesh.Object().SetPosition({1, -4});
    Step(0.1f);

    struct {
        float x, y;
        Color expected;
    } cases[] = {{-3, 0.3f, kWhite}, {-3, 0.7f, kBlack},    {3, 3, kWhite},
                 {3, 2, kBlack},     {1.5f, -3.5f, kGreen}, {2.8f, -2.2f, kBlack}};
    Image picture = screen.Read();
    for (auto [x, y, expected] : cases)
        EXPECT_EQ(ColorAt(picture, x, y), expected) << x << ", " << y;
}

}  // namespace
}  // namespace Engine
