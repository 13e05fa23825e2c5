#include "client/ui/layout/LightweightLayout.h"
#include "client/ui/layout/MiddleweightLayout.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"

namespace Tallow {
namespace {

using namespace Engine;
using testing::ElementsAre;

class LoomLayout : public SceneTest {
  protected:
    LoomLayout() {
        root.SetPivot({0, 0});
        root.SetSize({300, 100});
    }

    template <class Group>
    Group& Detecting() {
        Group& group = root.Add<Group>();
        group.AutomaticallyDetectChildElements = true;
        return group;
    }
    LightweightLayoutElement& Light(Vector2 size) {
        SceneObject& child = SceneObject::Create("child", &root);
        child.SetSize(size);
        return child.Add<LightweightLayoutElement>();
    }
    MiddleweightLayoutElement& Middle(float min, float preferred) {
        auto& element = SceneObject::Create("child", &root).Add<MiddleweightLayoutElement>();
        element.SetSize(Axis::Horizontal, &LayoutSizes::min, min);
        element.SetSize(Axis::Horizontal, &LayoutSizes::preferred, preferred);
        return element;
    }

    // The left, bottom, width and height of an object.
    using Place = std::array<float, 4>;
    // Runs a frame, and returns the rectangles of the active children.
    std::vector<Place> Places() {
        Step(0.1f);
        std::vector<Place> places;
        for (SceneObject* child : root.Children()) {
            const Vector2 min = child->LocalPosition().XY() + child->LocalRect().Min();
            if (child->IsActive()) places.push_back({min.x, min.y, child->Size().x, child->Size().y});
        }
        return places;
    }

    SceneObject& root = SceneObject::Create("root");
};

TEST_F(LoomLayout, ALightweightRowFitsItsElementsAndFollowsThem) {
    auto& row = Detecting<LightweightHorizontalLayoutGroup>();
    row.Spacing = 10;
    row.Padding = {5, 5, 0, 0};
    row.FitWidthToContent = true;
    row.ChildAlignment = Alignment::LowerRight;
    LightweightLayoutElement& first = Light({50, 20});
    LightweightLayoutElement& second = Light({60, 20});
    Light({70, 30});
    EXPECT_THAT(Places(), ElementsAre(Place{5, 0, 50, 20}, Place{65, 0, 60, 20}, Place{135, 0, 70, 30}));
    EXPECT_EQ(root.Size().x, 210);

    second.Object().SetActive(false);
    EXPECT_EQ(Places()[1][0], 65);
    first.SetSize(Axis::Horizontal, &LayoutSizes::preferred, 20);
    EXPECT_EQ(Places()[1][0], 35);
    first.Object().MoveToLast();
    EXPECT_THAT(Places(), ElementsAre(Place{5, 0, 70, 30}, Place{85, 0, 20, 20}));
    DestroyNow(first.Object());
    Places();
    EXPECT_EQ(root.Size().x, 80);
}

TEST_F(LoomLayout, ALightweightColumnKeepsItsStaticElementsFirst) {
    root.SetActive(false);
    auto& column = root.Add<LightweightVerticalLayoutGroup>();
    column.ChildAlignment = Alignment::MiddleCenter;
    LightweightLayoutElement& row = Light({100, 20});
    LightweightLayoutElement& header = Light({200, 20});
    header.HeightSettings = {LightweightLayoutElement::DimensionOption::FixedSize, 40};
    column.StaticElements = {header};
    root.SetActive(true);
    column.Add(row);
    column.RemoveDynamicElements();
    column.Add(row);
    EXPECT_THAT(Places(), ElementsAre(Place{100, 20, 100, 20}, Place{50, 60, 200, 20}));
}

TEST_F(LoomLayout, AGridGivesEachElementACell) {
    auto& grid = Detecting<LightweightGridLayoutGroup>();
    grid.Spacing = {10, 10};
    grid.FitHeightToContent = true;
    root.SetSize({210, 1});
    for (int i = 0; i < 5; ++i)
        Light({100, 100}).Object().SetActive(i != 1);
    EXPECT_EQ(Places()[2], (Place{110, 110, 100, 100}));
    EXPECT_EQ(root.Size().y, 320);

    grid.StartCorner = LightweightGridLayoutGroup::Corner::LowerRight;
    grid.StartAxis = Axis::Vertical;
    grid.ConstraintSetting = {LightweightGridLayoutGroup::GridConstraint::FixedRowCount, 4};
    grid.SetDirty();
    EXPECT_THAT(Places(), ElementsAre(Place{110, 0, 100, 100}, Place{110, 220, 100, 100},
                                      Place{110, 330, 100, 100}, Place{0, 0, 100, 100}));
    grid.RemoveAllElements();
    grid.RefreshLayoutImmediately();
    EXPECT_EQ(root.Size().y, 0);
}

TEST_F(LoomLayout, AMiddleweightRowSharesItsSpace) {
    auto& row = Detecting<MiddleweightHorizontalLayoutGroup>();
    row.ControlsSizeAcross = row.ChildForceExpandHeight = true;
    MiddleweightLayoutElement* elements[] = {&Middle(50, 100), &Middle(50, 100)};
    const struct {
        float room;
        bool expands;
        float flexible, each;
    } cases[] = {{60, true, -1, 50},
                 {150, false, -1, 75},
                 {300, false, -1, 100},
                 {301, true, -1, 150.5f},
                 {300, true, 0, 100}};
    for (auto [room, expands, flexible, each] : cases) {
        root.SetSize({room, 100});
        row.ChildForceExpandWidth = expands;
        for (MiddleweightLayoutElement* element : elements)
            element->SetSize(Axis::Horizontal, &LayoutSizes::flexible, flexible);
        EXPECT_THAT(Places(), ElementsAre(Place{0, 0, each, 100}, Place{each, 0, each, 100})) << room;
    }

    elements[0]->Object().SetLocalPosition({-500, 0});
    EXPECT_LT(Places()[0][0], 0) << "what the refresh itself changed makes no second one";

    root.SetSize({70, 100});
    elements[1]->Object().SetActive(false);
    EXPECT_EQ(Places()[0][2], 60) << "the inactive one has its share of the 20";
}

TEST_F(LoomLayout, AMiddleweightElementMayUseTheEnginesSizes) {
    Detecting<MiddleweightHorizontalLayoutGroup>().HorizontalFit = Fit::Preferred;
    for (float preferred : {-1, 0}) {
        MiddleweightLayoutElement& element = Middle(-1, preferred);
        element.FallbackOnEngineLayoutElement = true;
        element.Object().Add<LayoutElement>().Set(Axis::Horizontal, &LayoutSizes::preferred, 40);
    }
    Places();
    EXPECT_EQ(root.Size().x, 40);
}

}  // namespace
}  // namespace Tallow
