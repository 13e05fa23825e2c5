// Objects and components that are activated or destroyed at awkward moments.

#include <functional>

#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"

namespace Engine {
namespace {

struct LateRow : Component {
    int lateFrames = 0;
    std::function<void()> onResized = [] {}, onDestroyed = [] {};

    void OnLateFrame() override { ++lateFrames; }
    void OnRectChanged() override { onResized(); }
    void OnDestroyed() override { onDestroyed(); }
};

template <int order>
struct LateList : Component {
    static constexpr int FrameOrder = order;
    std::function<void()> onLateFrame = [] {};

    void OnLateFrame() override { onLateFrame(); }
};

using LifecycleLate = SceneTest;

TEST_F(LifecycleLate, APooledRowThatIsActivatedInTheLateFrameGetsOnLateFrameOnce) {
    auto& before = SceneObject::Create("before").Add<LateList<-1>>();
    auto& after = SceneObject::Create("after").Add<LateList<1>>();
    auto& early = SceneObject::Create("early").Add<LateRow>();
    auto& late = SceneObject::Create("late").Add<LateRow>();
    Step(0.1f);
    early.Object().SetActive(false);
    late.Object().SetActive(false);

    before.onLateFrame = [&] { early.Object().SetActive(true); };
    after.onLateFrame = [&] { late.Object().SetActive(true); };
    Step(0.1f);
    EXPECT_EQ(early.lateFrames, 2);
    EXPECT_EQ(late.lateFrames, 2);
    Step(0.1f);
    EXPECT_EQ(late.lateFrames, 3);
}

TEST_F(LifecycleLate, OnRectChangedMayDestroyAStretchedChildOutsideOfAFrame) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetSize({10, 10});
    Ref<SceneObject> child = SceneObject::Create("child", &parent);
    child->SetAnchors({0, 0}, {1, 1});
    child->Add<LateRow>().onResized = [] { ADD_FAILURE(); };
    parent.Add<LateRow>().onResized = [&] { DestroyNow(*child); };

    parent.SetSize({20, 20});
    EXPECT_FALSE(child);
}

TEST_F(LifecycleLate, AComponentCanBeDestroyedWithoutItsObject) {
    SceneObject& object = SceneObject::Create("object");
    Ref<LateRow> first = object.Add<LateRow>(), second = object.Add<LateRow>(), third = object.Add<LateRow>();
    int destroyed = 0, resized = 0;
    first->onDestroyed = second->onDestroyed = [&] { ++destroyed; };
    first->onResized = [&] { DestroyNow(*first); };
    second->onResized = [&] { ++resized; };
    object.SetSize({1, 1});
    EXPECT_FALSE(first);
    EXPECT_EQ(resized, 1);

    Destroy(*second);
    EXPECT_TRUE(second);
    Step(0.1f);
    Step(0.1f);
    EXPECT_EQ(destroyed, 2);
    EXPECT_THAT(object.Components(), testing::ElementsAre(third.Get()));
    EXPECT_EQ(third->lateFrames, 2);
}

}  // namespace
}  // namespace Engine
