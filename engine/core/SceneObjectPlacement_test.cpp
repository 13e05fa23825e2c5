#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"

namespace Engine {
namespace {

using testing::ElementsAre;

MATCHER_P(IsNear, expected, "") { return Distance(Vector3(arg), Vector3(expected)) < 1e-4f; }

class PlacementTest : public SceneTest {
  protected:
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
};

TEST_F(PlacementTest, ChildrenMoveWithTheirParent) {
    parent.SetLocalPosition({10, 0, 0});
    parent.SetLocalRotation(Quaternion::Euler({0, 90, 0}));
    parent.SetLocalScale({2, 2, 2});
    child.SetLocalPosition({0, 1, 3});
    EXPECT_THAT(child.Position(), IsNear(Vector3(16, 2, 0)));
    parent.SetLocalPosition({0, 0, 0});
    EXPECT_THAT(child.Position(), IsNear(Vector3(6, 2, 0)));
    EXPECT_THAT(child.FromWorld(child.ToWorld({1, 2, 3})), IsNear(Vector3(1, 2, 3)));

    child.SetPosition({1, 1, 1});
    child.SetRotation({});
    EXPECT_THAT(child.Position(), IsNear(Vector3(1, 1, 1)));
    EXPECT_THAT(child.ToWorld({1, 0, 0}), IsNear(Vector3(3, 1, 1)));
}

TEST_F(PlacementTest, SetParentKeepsTheLocalOrTheWorldPlacement) {
    parent.SetLocalPosition({10, 0, 0});
    parent.SetLocalRotation(Quaternion::Euler({0, 0, 90}));
    parent.SetLocalScale({2, 2, 2});
    SceneObject& other = SceneObject::Create("other");
    other.SetLocalPosition({1, 2, 3});
    other.SetParent(&parent, Keep::WorldPlacement);
    EXPECT_THAT(other.Position(), IsNear(Vector3(1, 2, 3)));
    EXPECT_THAT(other.ToWorld({1, 0, 0}), IsNear(Vector3(2, 2, 3)));

    other.SetParent(nullptr);
    other.SetLocalPosition({1, 2, 3});
    other.SetParent(&parent);
    EXPECT_EQ(other.LocalPosition(), Vector3(1, 2, 3));
    EXPECT_THROW(parent.SetParent(&other), std::logic_error);
}

TEST_F(PlacementTest, TakeMovedIsTrueOnceAfterAMoveAlsoForChildren) {
    EXPECT_TRUE(child.TakeMoved());
    EXPECT_FALSE(child.TakeMoved());
    parent.SetLocalPosition({1, 0, 0});
    EXPECT_TRUE(child.TakeMoved());
    EXPECT_FALSE(child.TakeMoved());
    child.SetLocalScale({2, 1, 1});
    EXPECT_TRUE(child.TakeMoved());
}

TEST_F(PlacementTest, RectanglesFollowTheirAnchors) {
    parent.SetSize({200, 100});
    struct {
        const char* name;
        Vector2 anchorMin, anchorMax, offsetMin, offsetMax;
        // The child's expected rectangle, relative to the parent's lower left corner: first while the parent
        // is 200 x 100, then when it is 300 x 100.
        Rect before, after;
    } const cases[] = {
        {"keeps its size", {0, 0}, {0, 0}, {10, 10}, {30, 20}, {10, 10, 20, 10}, {10, 10, 20, 10}},
        {"sticks to the right", {1, 0}, {1, 0}, {-30, 10}, {-10, 20}, {170, 10, 20, 10}, {270, 10, 20, 10}},
        {"stretches", {0, 0}, {1, 1}, {5, 5}, {-5, -5}, {5, 5, 190, 90}, {5, 5, 290, 90}},
        {"stretches in one half", {0.5f, 0}, {1, 0}, {0, 0}, {0, 50}, {100, 0, 100, 50}, {150, 0, 150, 50}},
    };
    auto seen = [&](Vector2 pivot) {
        Vector2 corner = child.LocalPosition().XY() + child.LocalRect().Min() - parent.LocalRect().Min();
        EXPECT_EQ(child.Pivot(), pivot);
        return Rect{corner.x, corner.y, child.Size().x, child.Size().y};
    };
    for (const auto& [name, anchorMin, anchorMax, offsetMin, offsetMax, before, after] : cases) {
        for (Vector2 pivot : {Vector2{0.5f, 0.5f}, Vector2{0, 1}}) {
            parent.SetSize({200, 100});
            child.SetPivot(pivot);
            child.SetAnchors(anchorMin, anchorMax);
            child.SetOffsets(offsetMin, offsetMax);
            EXPECT_EQ(seen(pivot), before) << name;
            EXPECT_EQ(child.OffsetMin(), offsetMin) << name;
            EXPECT_EQ(child.OffsetMax(), offsetMax) << name;
            parent.SetSize({300, 100});
            EXPECT_EQ(seen(pivot), after) << name;
        }
    }
}

TEST_F(PlacementTest, HooksTellOfChangesToRectanglesParentsAndChildren) {
    struct Witness : Component {
        std::vector<std::string>* calls = nullptr;
        void Note(const char* what) {
            if (calls) calls->push_back(Object().Name() + " " + what);
        }
        void OnRectChanged() override { Note("rect"); }
        void OnParentChanged() override { Note("parent"); }
        void OnChildrenChanged() override { Note("children"); }
    };
    std::vector<std::string> calls;
    auto take = [&] { return std::exchange(calls, {}); };
    child.SetAnchors({0, 0}, {1, 1});
    SceneObject& fixed = SceneObject::Create("fixed", &parent);
    fixed.SetSize({1, 1});
    for (SceneObject* object : {&parent, &child, &fixed})
        object->Add<Witness>().calls = &calls;

    parent.SetSize({10, 10});
    EXPECT_THAT(take(), ElementsAre("parent rect", "child rect"));
    parent.SetSize({10, 10});
    EXPECT_THAT(take(), ElementsAre());

    fixed.MoveToFirst();
    EXPECT_THAT(take(), ElementsAre("parent children"));
    fixed.SetActive(false);
    fixed.SetParent(&child);
    EXPECT_THAT(take(), ElementsAre("fixed parent", "parent children", "child children"));
    parent.SetParent(&SceneObject::Create("top"));
    EXPECT_THAT(take(), ElementsAre("parent parent", "child parent", "fixed parent"));
    DestroyNow(fixed);
    EXPECT_THAT(take(), ElementsAre("child children"));
}

}  // namespace
}  // namespace Engine
