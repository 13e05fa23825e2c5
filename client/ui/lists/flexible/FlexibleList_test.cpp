/*
 * Runs flexible lists, built from JSON with a binder and test rows, through filling, scrolling,
 * changes of data and clearing. ListsTest supplies the items, the screen and a hand that touches
 * it, and the fixture adds a vertical list. The vertical lists need time after they are shown,
 * because a row whose size comes from its data spends a frame in the staging area. The checks then
 * compare positions on the screen, where y grows upwards.
 */
#include "client/ui/lists/flexible/FlexibleListBinder.h"
#include "client/ui/lists/Lists_testing.h"
#include "engine/ui/Canvas.h"

namespace Tallow {
namespace {

const std::string kColumn = R"({"type": "ColumnLayout", "spacing": 10, "expandsWidth": true})";
// Three cells fit side by side in the list's width of 400, since 3 * 120 + 2 * 10 = 380. Each line
// of cells takes 90 + 10 = 100 of the height.
const std::string kGrid = R"({"type": "GridLayout", "cellSize": [120, 90], "spacing": [10, 10]})";

// Shows a list whose view is between y = 300 and 700 on the screen, with rows 50, 100 and 150 high in turn.
struct FlexibleList : ListsTest {
    // `settings` is inserted into the scroll list's JSON, so it must be empty or start with a
    // comma. `edge` sets both the anchors and the pivot of the content, which keeps the pivot at
    // the beginning of the list.
    void ShowList(const std::string& layout, const std::string& settings = "", bool fromTheTop = true) {
        const std::string edge = fromTheTop ? "1" : "0";
        Show(R"({"name": "list", "size": [400, 400], "components": [{"type": "UIImage"}, {"type": "Mask"},
            {"type": "CanvasGroup"}, {"type": "FlexibleScrollRectVisibilityToggler"},
            {"type": "FlexibleVerticalScrollList", "content": "@content", "PreloadDistance": 200)" +
             settings + R"(},
            {"type": "FlexibleListBinder", "DataKey": "Items", "TemplateItem": "@row", "SendRangeActions": true}],
            "children": [
            {"id": "content", "anchors": [0, )" +
             edge + ", 1, " + edge + R"(], "pivot": [0.5, )" + edge + R"(], "size": [0, 0],
             "components": [{"type": "SizeFitter", "height": "Preferred"}, )" +
             layout + R"(]},
            {"id": "row", "components": [{"type": "BoundFlexibleScrollListItem", "IsSizeBasedOnLayout": true},
             {"type": "LayoutElement"}, {"type": "TestRow", "DataKey": "*", "setsHeight": true}]}]})");
    }
    FlexibleScrollRect& List() { return The<FlexibleScrollRect>(); }
    size_t RowCount() const { return screen->GetAllBelow<TestRow>().size(); }

    // Drags the list in small steps. At each step a row in view must move exactly as far as the finger,
    // whatever rows are added or removed.
    void ScrollSteadily(float step, int steps) {
        hand.Press({500, 500});
        // This sideways move comes first, so that the vertical steps can be compared exactly with
        // the finger.
        hand.MoveTo({520, 500});
        for (int i = 1; i <= steps; ++i) {
            int row = List().FirstItemDataIndex();
            // Picks the first row whose lower edge is at or below the middle of the view. It is
            // far enough from both edges to stay in view during a step of 30.
            while (RectOfRow(row).value().y > 500)
                ++row;
            const float before = RectOfRow(row)->y;
            hand.MoveTo({520, 500 + step * i});
            ASSERT_NEAR(RectOfRow(row).value().y, before + step, 0.1f) << "row " << row << " in step " << i;
        }
        // The finger rests before it lifts, because the next pass counts on the list staying where
        // it was left.
        hand.Wait(1);
        hand.Release();
    }
};

TEST_F(FlexibleList, HasRowsOnlyAroundTheViewAndKeepsTheVisibleRowsSteady) {
    AddItems(1000);
    for (const std::string& layout : {kColumn, kGrid}) {
        ShowList(layout);
        hand.Wait(0.5f);
        EXPECT_EQ(RectOfRow(0).value().Max().y, 700);
        EXPECT_EQ(The<Engine::CanvasGroup>().Alpha, 1);
        ScrollSteadily(30, 100);
        EXPECT_GT(List().FirstItemDataIndex(), 20);
        // The view and a preload distance of 200 on both sides span 800, or eight lines of the
        // grid. A line is removed only when all of it is beyond that distance, so a further line
        // may remain at each end: ten lines of three cells.
        EXPECT_LE(RowCount(), layout == kGrid ? 30u : 10u);
        ScrollSteadily(-30, 100);
        // Both passes cover 30 * 100 = 3000, so the first row must be back at the top edge.
        EXPECT_NEAR(RectOfRow(0).value().Max().y, 700, 0.1f);
        Engine::DestroyNow(List().Object());
    }
}

TEST_F(FlexibleList, MayBeginAtItsEndOrRunUpwards) {
    AddItems(100);
    const struct {
        std::string layout, settings;
        bool fromTheTop;
        // The row whose lower edge must lie on the lower edge of the view. With 100 items in three
        // columns, item 99 stands alone in the last line of the grid.
        int lowestRow;
    } cases[] = {{kColumn, R"(, "InitialPosition": "End")", true, 99},
                 {kGrid, R"(, "InitialPosition": "End")", true, 99},
                 {kColumn, R"(, "ReverseDirection": true, "StaggerItemPopulation": true)", false, 0}};
    for (const auto& [layout, settings, fromTheTop, lowestRow] : cases) {
        ShowList(layout, settings, fromTheTop);
        hand.Wait(0.5f);
        EXPECT_NEAR(RectOfRow(lowestRow).value().y, 300, 0.1f) << layout << settings;
        // Elasticity is 0 while the list fills, so the old value shows that the filling has ended.
        EXPECT_EQ(List().Elasticity, 0.1f);
        hand.Drag("list", {0, -800});
        // The drag takes the row further below the view than the preload distance, so it no longer
        // exists.
        EXPECT_FALSE(RectOfRow(lowestRow));
        Engine::DestroyNow(List().Object());
    }
}

TEST_F(FlexibleList, FollowsAWindowOfALongerListAndReportsWhichItemsItShows) {
    items->SetFirstItemDataIndex(30);
    AddItems(2);
    ShowList(kColumn);
    hand.Wait(0.2f);
    // The new item takes index 29, before the window's first index of 30, and the rows already
    // shown keep their indices.
    items->InsertRangeAtBeginning({IntModel::Create("", 29)});
    AddItems(1);
    hand.Wait(0.2f);
    EXPECT_EQ(Texts(), "29 30 31 32");
    ASSERT_EQ(items->GetActivelyViewedRanges().size(), 1u);
    EXPECT_EQ(items->GetActivelyViewedRanges()[0].IndexLow, 29);
    // Both ends of a range are included: 29 to 32 are four items.
    EXPECT_EQ(items->GetActivelyViewedRanges()[0].IndexHigh, 32);

    items->Clear();
    hand.Wait(0.2f);
    EXPECT_EQ(Texts(), "");
    EXPECT_TRUE(items->GetActivelyViewedRanges().empty());
}

TEST_F(FlexibleList, ReleasesTheRowInTheStagingAreaWhenItIsCleared) {
    AddItems(50);
    ShowList(kColumn);
    // No time has passed since the list was shown, so the first row still waits for its size.
    ASSERT_TRUE(List().IsRepopulating());
    EXPECT_EQ(The<Engine::CanvasGroup>().Alpha, 0);
    The<FlexibleListBinder>().SetBindingEnabled(false);
    EXPECT_EQ(RowCount(), 0u);
    The<FlexibleListBinder>().SetBindingEnabled(true);
    hand.Wait(0.5f);
    // The list starts anew before the first filling has ended. The elasticity stored then must
    // survive, and not be replaced by the temporary 0.
    EXPECT_EQ(List().Elasticity, 0.1f);
    EXPECT_THAT(Texts(), testing::StartsWith("0 1 2"));
}

TEST_F(FlexibleList, CanBeHorizontal) {
    AddItems(100);
    Show(R"({"name": "list", "size": [400, 100], "components": [{"type": "UIImage"},
        {"type": "FlexibleHorizontalScrollList", "content": "@content", "PreloadDistance": 100},
        {"type": "FlexibleListBinder", "DataKey": "Items", "TemplateItem": "@row"}], "children": [
        {"id": "content", "anchors": [0, 0, 0, 1], "pivot": [0, 0.5], "size": [0, 0],
         "components": [{"type": "SizeFitter", "width": "Preferred"}, {"type": "RowLayout"}]},
        {"id": "row", "components": [{"type": "BoundFlexibleScrollListItem"},
         {"type": "LayoutElement", "preferredWidth": 100}, {"type": "TestRow", "DataKey": "*"}]}]})");
    // These rows don't wait for a layout, so they are there at once: 400 of view and 100 of
    // preload distance hold five rows of 100.
    EXPECT_EQ(Texts(), "0 1 2 3 4");
    hand.Drag("list", {-800, 0});  // the first 100 pixels only begin the drag
    EXPECT_EQ(RectOfRow(7).value().x, 300);
    // After a move of 700, row 4 ends 200 before the view, which is beyond the preload distance of
    // 100.
    EXPECT_FALSE(RectOfRow(4));
}

}  // namespace
}  // namespace Tallow
