#include "client/ui/canvasless/CanvaslessUI.h"

#include "client/foundation/log/Log_testing.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/text/Font_testing.h"
#include "engine/text/Label.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using CanvaslessUI = ClientTest;

TEST_F(CanvaslessUI, SpritesFillTheirRectangleAndAreOrderedByDistance) {
    SceneObject& camera = SceneObject::Create("camera");
    camera.SetTag("MainCamera");
    camera.Add<Engine::Camera>();
    auto& container = SceneObject::Create("container").Add<CanvaslessUIContainer>();
    container.Object().SetPosition({0, 0, 5.5f});

    auto sprite = std::make_shared<Engine::Sprite>();
    sprite->rect = {0, 0, 256, 128};
    SceneObject& icon = SceneObject::Create("icon", &container.Object());
    auto& renderer = icon.Add<Engine::SpriteRenderer>();
    renderer.Sprite = sprite;
    renderer.SortingOrder = 2;
    auto& controller = icon.Add<CanvaslessUISpriteController>();

    container.OnRelativePositionToCameraChanged();
    EXPECT_EQ(renderer.SortingOrder, -3);
    EXPECT_GT(renderer.SortingLayer.number, 0) << "over the world";
    controller.SetOrderInLayer(7);
    container.OnRelativePositionToCameraChanged();
    EXPECT_EQ(renderer.SortingOrder, 7) << "nothing has moved";

    EXPECT_FLOAT_EQ(Engine::Layout::Measure(icon, Engine::Axis::Horizontal).preferred, 2.56f);
    icon.SetSize({5.12f, 0.64f});
    EXPECT_EQ(icon.LocalScale(), (Engine::Vector3{2, 0.5f, 1}));
}

TEST_F(CanvaslessUI, ATextFitsItsRectangleButNotBelowTheLeastSize) {
    SceneObject& text = SceneObject::Create("text");
    auto& label = text.Add<Engine::Label>();
    label.Set(&Engine::TextFormat::font, Engine::TestFont());
    auto& controller = text.Add<CanvaslessUITextController>();
    controller.FitRectToWidth = true;
    controller.LayoutMinWidth = 50;
    controller.OnTextChanged();
    EXPECT_EQ(text.Size().x, 50);
    label.SetText("a rather long line");
    controller.OnTextChanged();
    EXPECT_GT(text.Size().x, 100);
}

}  // namespace
}  // namespace Tallow
