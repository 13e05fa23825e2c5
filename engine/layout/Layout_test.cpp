/*
 * Runs layouts on a small scene and compares where the children end up with places worked out by
 * hand. Each test builds its tree under `root`, which is 300 by 100 units until resized, mostly
 * with Child() for children that ask for given sizes. Setters then change something, a frame
 * passes, and Places() reads the result with y counted downwards from the top. Two tests also
 * watch Layout::PassCount() to catch needless work, and one calls Layout::Update() itself instead
 * of running a frame.
 */
#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/LayoutGroup.h"
#include "engine/text/Font_testing.h"
#include "engine/text/Label.h"

namespace Engine {
namespace {

using testing::ElementsAre;

// Wraps like a text whose letters are 10 by 10 units large.
class Paragraph final : public Graphic {
  public:
    void SetLetters(int letters) {
        _letters = letters;
        PreferredSizeChanged();
    }
    float PreferredWidth() const override { return _letters * 10; }
    // Uses the width the object has now, so the layout must assign widths before it asks for
    // heights. 25 letters at a width of 100 fill 2.5 lines, rounded up to 3, so the height is 30.
    float PreferredHeight() const override { return std::ceil(PreferredWidth() / Object().Size().x) * 10; }

  private:
    int _letters = 1;
};

class LayoutTest : public SceneTest {
  protected:
    LayoutTest() { root.SetSize({300, 100}); }

    static SceneObject& Child(SceneObject& parent, LayoutSizes width, float height = 20) {
        SceneObject& child = SceneObject::Create("child", &parent);
        LayoutElement& element = child.Add<LayoutElement>();
        for (float LayoutSizes::* size : {&LayoutSizes::min, &LayoutSizes::preferred, &LayoutSizes::flexible})
            element.Set(Axis::Horizontal, size, width.*size);
        element.Set(Axis::Vertical, &LayoutSizes::preferred, height);
        return child;
    }

    // Returns the left, top, width and height of each active child, after a frame.
    std::vector<std::array<float, 4>> Places() {
        // Changes made by a test reach the children's sizes only when a layout runs, so the frame
        // must come before the reading.
        Step(0.1f);
        std::vector<std::array<float, 4>> places;
        for (SceneObject* child : root.Children())
            if (child->IsActive())
                places.push_back(
                    {child->OffsetMin().x, -child->OffsetMax().y, child->Size().x, child->Size().y});
        return places;
    }
    using Place = std::array<float, 4>;

    SceneObject& root = SceneObject::Create("root");
};

TEST_F(LayoutTest, ARowGivesMinimumsThenPreferredSizesThenTheRest) {
    RowLayout& row = root.Add<RowLayout>();
    Child(root, {50, 100});
    Child(root, {50, 100});
    // The minimums add up to 100 and the preferred widths to 200. A room of 60 is overrun, as
    // nobody shrinks below 50; in 150 the spare 50 is split, giving 75 each. In 300 the last 100
    // is handed out only if the row expands.
    const struct {
        float room;
        bool expands;
        float each;
    } cases[] = {{60, true, 50}, {150, false, 75}, {300, false, 100}, {300, true, 150}};
    for (auto [room, expands, each] : cases) {
        root.SetSize({room, 100});
        row.SetExpands(Axis::Horizontal, expands);
        EXPECT_THAT(Places(), ElementsAre(Place{0, 0, each, 20}, Place{each, 0, each, 20})) << room;
    }
}

TEST_F(LayoutTest, PadsSpacesAlignsAndLeavesOutWhatIsInactiveOrIgnored) {
    RowLayout& row = root.Add<RowLayout>();
    row.SetPadding({10, 20, 0, 10});
    row.SetSpacing(5);
    row.SetAlignment(Alignment::LowerRight);
    Child(root, {-1, 40});
    SceneObject& spring = Child(root, {-1, 0, 1});
    SceneObject& last = Child(root, {-1, 60});
    // The padding leaves 300 - 10 - 20 = 270. Two gaps of 5 and the widths 40 and 60 leave 160 for
    // the spring. Lower alignment puts the tops at 100 - 10 - 20 = 70.
    EXPECT_THAT(Places(), ElementsAre(Place{10, 70, 40, 20}, Place{55, 70, 160, 20}, Place{220, 70, 60, 20}));
    spring.SetActive(false);
    // Without the spring its gap goes too: 40 + 5 + 60 = 105, which ends at 280 and so starts at
    // 175.
    EXPECT_THAT(Places(), ElementsAre(Place{175, 70, 40, 20}, Place{220, 70, 60, 20}));
    last.Get<LayoutElement>()->SetIgnoresLayout(true);
    // The ignored child is still active and thus still in Places(), but the layout no longer
    // places it, so only the first entry is compared.
    EXPECT_EQ(Places()[0], (Place{240, 70, 40, 20}));
}

TEST_F(LayoutTest, FollowsTheSizesOfChildrenThatItDoesNotControl) {
    ColumnLayout& column = root.Add<ColumnLayout>();
    column.SetControls(Axis::Vertical, false);
    column.SetExpands(Axis::Horizontal, true);
    SceneObject& first = SceneObject::Create("plain", &root);
    SceneObject& second = SceneObject::Create("plain", &root);
    second.SetSize({1, 10});
    // Settles the layout once, so that the new size below has to trigger another one by itself.
    Places();
    first.SetSize({1, 30});
    EXPECT_THAT(Places(), ElementsAre(Place{0, 0, 300, 30}, Place{0, 30, 300, 10}));
    second.MoveToFirst();
    EXPECT_THAT(Places(), ElementsAre(Place{0, 0, 300, 10}, Place{0, 10, 300, 30}));
}

TEST_F(LayoutTest, ALongerTextResizesEverythingAroundItInOneLayout) {
    root.Add<RowLayout>();
    root.Add<SizeFitter>().SetFit(Axis::Vertical, Fit::Preferred);
    Child(root, {200, 200}, 5);
    SceneObject& column = SceneObject::Create("column", &root);
    column.Add<ColumnLayout>().SetPadding({0, 0, 2, 2});
    column.Add<SizeFitter>().SetFit(Axis::Vertical, Fit::Preferred);
    Paragraph& text = SceneObject::Create("text", &column).Add<Paragraph>();
    Step(0.1f);
    // The column wants 10 for one line plus 4 of padding, which is more than the 5 of its
    // neighbour.
    EXPECT_EQ(root.Size().y, 14);

    const int64_t before = Layout::PassCount();
    text.SetLetters(25);
    Step(0.1f);
    // The neighbour insists on its minimum of 200, so the text gets 100 of the 250 it would like
    // and wraps into three lines.
    EXPECT_EQ(text.Object().Size(), (Vector2{100, 30}));
    EXPECT_EQ(column.Size(), (Vector2{100, 34}));
    EXPECT_EQ(root.Size(), (Vector2{300, 34}));
    // The count includes this idle frame, so a layout that never came to rest would exceed the
    // limit.
    Step(0.1f);
    EXPECT_EQ(Layout::PassCount() - before, 2);
}

TEST_F(LayoutTest, ATextIsLaidOutOnceMoreWhenTheFontForItArrives) {
    root.Add<SizeFitter>().SetFit(Axis::Horizontal, Fit::Preferred);
    Label& label = root.Add<Label>();
    label.Set(&TextFormat::font, TestFont());
    label.SetText("Ж");
    const auto draw = [&](float pixelsPerUnit) {
        // The mesh is made before the frame, so that a size changed by a newly found letter is
        // laid out in that same frame.
        label.Mesh(pixelsPerUnit);
        Step(0.1f);
        return root.Size().x;
    };
    const float before = draw(1);
    Font::AddFallback(TestFallbackFont());
    EXPECT_NE(draw(1), before);
    EXPECT_EQ(root.Size().x, label.PreferredWidth());

    const int64_t passes = Layout::PassCount();
    // A finer mesh has other pixels but the same size in units, so it must not cause a layout.
    draw(2);
    EXPECT_EQ(Layout::PassCount(), passes);
    // Fallbacks belong to no single font object, so they would otherwise linger for later tests.
    // The checks above are EXPECT, which go on after a failure, so this line is still reached.
    Font::ClearFallbacks();
}

TEST_F(LayoutTest, ATreeInsideOfAnotherSettlesInTheSameUpdate) {
    root.Add<RowLayout>().SetExpands(Axis::Horizontal, true);
    SceneObject& inner = SceneObject::Create("inner", &Child(root, {}));
    // Stretches the inner tree over its parent, which has no layout group of its own. The new
    // width of 500 must pass from the outer row through these anchors to the inner row in one
    // update.
    inner.SetAnchors({0, 0}, {1, 1});
    inner.Add<RowLayout>();
    SceneObject& leaf = Child(inner, {-1, -1, 1});
    Layout::Update();
    root.SetSize({500, 100});
    Layout::Update();
    EXPECT_EQ(leaf.Size().x, 500);
}

TEST_F(LayoutTest, AGridHasAsManyColumnsAsFitUnlessTheirNumberIsFixed) {
    GridLayout& grid = root.Add<GridLayout>();
    root.Add<SizeFitter>().SetFit(Axis::Vertical, Fit::Preferred);
    grid.SetSpacing({10, 20});
    root.SetSize({210, 50});
    Places();
    // No children means no lines, and the spacing must not make the height negative.
    EXPECT_EQ(root.Size().y, 0);
    for (int i = 0; i < 5; ++i)
        Child(root, {});
    // Cells of 100 with gaps of 10 fit twice into 210. The fourth child is second in the second
    // line; three lines need 3 * 100 + 2 * 20 = 340.
    EXPECT_EQ(Places()[3], (Place{110, 120, 100, 100}));
    EXPECT_EQ(root.Size().y, 340);
    grid.SetFixedRows(2);
    // Fixed rows fill column by column: two children in each of the first two columns, then the
    // fifth on top of the third, at 2 * 110 = 220.
    EXPECT_EQ(Places()[4], (Place{220, 0, 100, 100}));
    grid.SetFixedColumns(4);
    EXPECT_EQ(Places()[4], (Place{0, 120, 100, 100}));
}

TEST_F(LayoutTest, AGridBalancesItsLines) {
    GridLayout& grid = root.Add<GridLayout>();
    grid.SetAlignment(Alignment::UpperCenter);
    grid.SetFixedColumns(3);
    grid.SetBalances(true);
    root.SetSize({300, 300});
    EXPECT_TRUE(Places().empty());
    // The places of the last children in a grid of 1 to 7 children. Up to three children fit in a line.
    const std::vector<std::vector<Place>> lastPlaces = {
        {{100, 0, 100, 100}},                         // 1 child
        {{50, 0, 100, 100}, {150, 0, 100, 100}},      // 2 children
        {{200, 0, 100, 100}},                         // 3 children: the third
        {{50, 100, 100, 100}, {150, 100, 100, 100}},  // 4 children: the third and fourth, in the second line
        {{50, 100, 100, 100}, {150, 100, 100, 100}},  // 5 children: the fourth and fifth, in the second line
        {{200, 100, 100, 100}},                       // 6 children: the sixth
        {{100, 200, 100, 100}},                       // 7 children: the seventh, in the middle of its line
    };
    // Each round adds one child to the same grid and compares only the end of the list. A line of
    // two is 200 wide and starts at 50 to be centred in 300; a single child starts at 100.
    for (const std::vector<Place>& last : lastPlaces) {
        Child(root, {});
        const auto places = Places();
        EXPECT_EQ(std::vector<Place>(places.end() - last.size(), places.end()), last) << places.size();
    }
}

}  // namespace
}  // namespace Engine
