#include "client/foundation/log/Log_testing.h"
#include "client/ui/layers/BoundedCanvasScaler.h"
#include "client/ui/layers/UILayerManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using Layers = ClientTest;

TEST_F(Layers, TheCanvasKeepsItsHeightBetweenItsBounds) {
    auto& scaler = SceneObject::Create("root").Add<BoundedCanvasScaler>();
    for (auto [screen, canvas] : {std::pair<Engine::Vector2, Engine::Vector2>{{1280, 720}, {1920, 1080}},
                                  {{1024, 768}, {1440, 1080}},
                                  {{2520, 1080}, {2520, 1080}},
                                  {{720, 720}, {1440, 1440}},
                                  {{5120, 1440}, {2560, 720}}}) {
        EXPECT_NEAR(screen.x / scaler.ScaleFor(screen), canvas.x, 0.01f);
        EXPECT_NEAR(screen.y / scaler.ScaleFor(screen), canvas.y, 0.01f);
    }
}

TEST_F(Layers, SymmetricTrackingCountsANotchOnBothSides) {
    Engine::Screen::Resize(2000, 1000);
    Engine::Screen::SetSafeArea({100, 0, 1900, 1000});
    SceneObject& root = SceneObject::Create("root");
    root.SetSizeDelta({1000, 500});
    auto& scaler = root.Add<BoundedCanvasScaler>();
    scaler.SafeAreaCompensation = SafeAreaTracking::Symmetric;
    EXPECT_FLOAT_EQ(scaler.FlexReferenceResolution(), 2112);
    scaler.DebugSafeAreaCompensationModified({.xMin = 0.25f});
    EXPECT_FLOAT_EQ(scaler.FlexReferenceResolution(), 2400);

    SceneObject& layer = SceneObject::Create("layer", &root);
    layer.SetAnchors({0, 0}, {1, 1});
    UILayerManager(SafeAreaTracking::Symmetric).RegisterLayer(layer.Add<UILayer>());
    EXPECT_FLOAT_EQ(layer.Size().x, 900);
    Engine::Screen::Resize(1280, 720);
}

TEST_F(Layers, EventsGoFromFrontToBackAndSkipContentThatIsHiding) {
    struct Slow : LayerContent {
        void AnimateOut() override {}
        bool HandleLayerEvent(int32_t, ActionParams) override { return *trace += Object().Name(), false; }
        std::string* trace = nullptr;
    };
    UILayerManager layers;
    auto &back = SceneObject::Create("back").Add<UILayer>(),
         &front = SceneObject::Create("front").Add<UILayer>();
    layers.RegisterLayer(front);
    layers.RegisterLayer(back);
    std::string trace;
    for (auto [name, layer] : {std::pair{"a", "front"}, {"b", "back"}, {"c", "back"}, {"d", "front"}}) {
        auto& content = SceneObject::Create(name).Add<Slow>();
        content.trace = &trace;
        layers.SetContentLayer(content, layer);
        content.Show();
    }
    Slow& leaving = *front.Object().Find("d")->Get<Slow>();
    leaving.Hide();
    layers.DispatchLayerEvent(0);
    EXPECT_EQ(trace, "acb");

    leaving.Show();
    leaving.OnHideComplete();  // the end of the old transition must have no effect any more
    EXPECT_EQ(front.ActiveContentCount(), 2);
    leaving.Hide(true);
    EXPECT_EQ(front.ActiveContentCount(), 1);
}

}  // namespace
}  // namespace Tallow
