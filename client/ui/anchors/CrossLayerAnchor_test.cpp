#include "client/foundation/log/Log_testing.h"
#include "client/ui/anchors/CrossLayerAnchorManager.h"
#include "client/ui/layers/UILayerManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"

namespace Tallow {
namespace {

using Engine::SceneObject;

template <class Base>
struct Managed : Base {
    CrossLayerAnchorManager* AnchorManager() const override { return manager; }
    CrossLayerAnchorManager* manager = nullptr;
};

struct Anchors : ClientTest, ICrossLayerAnchorProvider {
    Anchors() {
        for (auto [name, width] : {std::pair{"small", 1000.f}, {"large", 2000.f}}) {
            SceneObject& layer = SceneObject::Create(name);
            layer.SetSizeDelta({width, width / 2});
            layers.RegisterLayer(layer.Add<UILayer>());
        }
    }
    ~Anchors() override {
        while (!SceneObject::Roots().empty())
            Engine::DestroyNow(*SceneObject::Roots().front());  // OnDestroyed still needs the manager
    }

    // Creates a component on this layer. Its object is inactive at first.
    template <class T>
    T& On(const char* layer, Engine::Vector2 size = {10, 10}) {
        SceneObject& object = SceneObject::Create("content", nullptr, false);
        object.SetSizeDelta(size);
        layers.SetContentLayer(object.Add<LayerContent>(), layer);
        return object.Add<T>();
    }
    template <class Base>
    Base& Named(const char* layer) {
        auto& named = On<Managed<Base>>(layer);
        named.manager = &manager;
        named.AnchorPointName = "coins";
        named.Object().SetActive(true);
        return named;
    }

    void FetchDynamicAnchor(const DynamicAnchorRequest&,
                            Larkhill::Callback<const DynamicAnchorInstance&> done) override {
        onFetched = std::move(done);
    }
    void ReleaseDynamicAnchor(const DynamicAnchorInstance&) override { ++released; }

    UILayerManager layers;
    CrossLayerAnchorManager manager{layers};
    Larkhill::Callback<const DynamicAnchorInstance&> onFetched;
    int released = 0;
};

TEST_F(Anchors, FollowTheirPointByFractionsOfTheLayerAndAreDestroyedWithThePoint) {
    auto& point = On<CrossLayerAnchorPoint>("small", {20, 30});
    const Engine::Ref anchor = On<CrossLayerAnchor>("large");
    anchor->AdjustScaleInsteadOfRect = true;
    anchor->ChildContent = SceneObject::Create("child", &anchor->Object());
    anchor->SetAnchorPoint(&point);
    EXPECT_FALSE(anchor->ChildContent->IsSwitchedOn());

    point.Object().SetActive(true);
    point.Object().SetAnchoredPosition({250, -125});
    Engine::Step(0.1f);
    EXPECT_EQ(anchor->Object().LocalPosition().XY(), (Engine::Vector2{500, -250}));
    EXPECT_EQ(anchor->Object().LocalScale().y, 2);
    EXPECT_TRUE(anchor->ChildContent->IsSwitchedOn());

    Engine::DestroyNow(point.Object());
    Engine::Step(0.1f);
    EXPECT_FALSE(anchor);
}

TEST_F(Anchors, FollowTheLatestPointOfTheirNameUntilThatPointIsDisabled) {
    auto& earlier = Named<NamedCrossLayerAnchorPointBase>("small");
    auto& later = Named<NamedCrossLayerAnchorPointBase>("small");
    auto& anchor = Named<NamedCrossLayerAnchorBase>("large");
    EXPECT_EQ(anchor.AnchorPoint(), &later);
    later.SetEnabled(false);
    later.SetEnabled(true);
    EXPECT_EQ(anchor.AnchorPoint(), &earlier);
}

TEST_F(Anchors, AreCreatedOnDemandAndReleasedIfTheyComeTooLate) {
    auto& point = On<DynamicAnchorPointBase>("small");
    auto& anchor = On<CrossLayerAnchor>("small");
    const DynamicAnchorInstance instance{0, anchor.Object().Get<LayerContent>(), anchor};
    manager.RegisterDynamicAnchorProvider(this);
    point.SetAnchorManager(&manager);

    point.RequestDynamicAnchor(0, "arrow", "large");
    point.ReleaseDynamicAnchor();
    onFetched(instance);
    EXPECT_TRUE(released == 1 && !anchor.AnchorPoint());

    point.RequestDynamicAnchor(0, "arrow", "large");
    onFetched(instance);
    EXPECT_EQ(anchor.AnchorPoint(), &point);
    EXPECT_EQ(anchor.Object().Parent()->Name(), "large");
    manager.ResetDynamicAnchors();
    EXPECT_EQ(released, 2);
}

}  // namespace
}  // namespace Tallow
