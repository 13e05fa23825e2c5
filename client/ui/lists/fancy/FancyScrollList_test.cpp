#include "client/ui/lists/fancy/FancyScrollListBinder.h"
#include "client/ui/lists/fancy/ScrollRectUtils.h"
#include "client/ui/lists/Lists_testing.h"

namespace Tallow {
namespace {

// Shows a list whose view is between y = 100 and 550 on the screen. Its rows are 100 high.
struct FancyScrollList : ListsTest {
    ~FancyScrollList() override {
        Engine::DestroyNow(*screen);
        FancyScrollRectView::ForgetScrollPositions();
    }

    Engine::SceneObject& ShowList(const std::string& settings = "", const std::string& more = "") {
        return Show(
            R"({"id": "list", "name": "list", "size": [400, 450], "position": [0, -175], "components": [
            {"type": "UIImage"}, {"type": "Mask"}, {"type": "ScrollRect", "content": "@content", "horizontal": false},
            {"type": "FancyScrollRectView"},
            {"type": "FancyScrollListBinder", "DataKey": "Items", "_prefab": "@row", "_numColumns": 1)" +
            settings + "}" + more + R"(], "children": [
            {"id": "content", "anchors": [0, 1, 1, 1], "pivot": [0.5, 1], "size": [0, 0]},
            {"id": "row", "anchors": [0.5, 1, 0.5, 1], "size": [400, 100],
             "components": [{"type": "RelativeBindingContainer"}, {"type": "TestRow", "DataKey": "*"}]}]})");
    }
    std::pair<int, int> Shown() {
        return {The<FancyScrollListBinder>().MinIndexShown(), The<FancyScrollListBinder>().MaxIndexShown()};
    }
};

TEST_F(FancyScrollList, AThousandRowsNeedFewViewsAndNeverShowAGap) {
    AddItems(1000);
    ShowList();
    EXPECT_EQ(Texts(), "0 1 2 3 4");

    The<Engine::ScrollRect>().Velocity = {0, 20'000};
    for (int frame = 0; frame < 40; ++frame) {
        Frames();
        const auto [first, last] = Shown();
        ASSERT_GE(RectOfRow(first).value().Max().y, 550);
        ASSERT_LE(RectOfRow(last).value().y, 100);
        ASSERT_THAT(Texts(), testing::Not(testing::HasSubstr("placeholder")));
    }
    EXPECT_GT(Shown().first, 80);
    EXPECT_LE(screen->GetAllBelow<TestRow>(Engine::Include::Inactive).size(), 7u);
}

TEST_F(FancyScrollList, IsFilledAgainOnlyForOtherItemsAndDoesNothingInIdleFrames) {
    AddItems(10);
    ShowList(R"(, "_sorting": "Descending")");
    EXPECT_EQ(Shown(), std::pair(5, 9));
    EXPECT_EQ(RectOfRow(9)->y, 450);
    screen->GetBelow<TestRow>()->text = "kept";
    items->NotifyPropertyChanged();
    Frames();
    EXPECT_THAT(Texts(), testing::HasSubstr("kept"));

    items->RemoveRange(2, 8);
    Frames(2);
    EXPECT_EQ(Shown(), std::pair(0, 1));
    Engine::SceneObject& row = screen->GetBelow<TestRow>()->Object();
    row.SetAnchoredPosition({77, 77});
    Frames(3);
    EXPECT_EQ(row.AnchoredPosition().x, 77) << "nothing is laid out in idle frames";

    items->Clear();
    Frames();
    EXPECT_EQ(Shown(), std::pair(INT32_MAX, INT32_MIN));
}

TEST_F(FancyScrollList, ScrollsToItsFocusAtFirstAndLaterToItsLastPosition) {
    AddItems(100);
    provider->AddModel(IntModel::Create("Focus", 50));
    const std::string focus =
        R"(, {"type": "FancyScrollListFocusBinder", "DataKey": "Focus", "_fancyScroller": "@list",
        "_bottomBuffer": 20, "_scrollTime": 0.2, "_frameDelay": 1})";
    Engine::SceneObject& list = ShowList("", focus);
    hand.Wait(0.5f);
    EXPECT_NEAR(RectOfRow(50).value().y, 120, 0.1f) << "no further than it takes";

    hand.TurnWheel("list", {0, -2});
    Engine::DestroyNow(list);
    ShowList("", focus);
    hand.Wait(0.5f);
    EXPECT_NEAR(RectOfRow(50).value().y, 240, 0.1f);
}

TEST_F(FancyScrollList, AChildIsBroughtIntoViewFromEitherSide) {
    AddItems(20);
    ShowList();
    The<FancyScrollRectView>().ForceFullVisibility(true);
    Frames();
    const std::vector<TestRow*> rows = The<FancyScrollRectView>().GetComponentOnContents<TestRow>();
    ASSERT_EQ(rows.size(), 20u);
    for (auto [row, bottom] : {std::pair{10, 105}, {9, 205}, {2, 440}}) {
        ScrollRectUtils::FocusOnChildElement(The<Engine::ScrollRect>(), rows[row]->Object(), 10, 5);
        EXPECT_NEAR(RectOfRow(row)->y, bottom, 0.1f) << row;
    }
}

TEST_F(FancyScrollList, ADynamicListTakesTheFirstTemplateThatFits) {
    AddItems(3);
    items->Item(0)->AddModel(IntModel::Create("Rank", 1));
    items->Item(1)->AddModel(IntModel::Create("Rank", 5));
    auto row = [](const std::string& id, int height) {
        return R"(, {"id": ")" + id + R"(", "size": [100, )" + std::to_string(height) +
               R"(], "components": [{"type": "RelativeBindingContainer"}, {"type": "TestRow", "DataKey": "*"}]})";
    };
    Show(R"({"components": [{"type": "ScrollRect", "content": "@content"}, {"type": "FancyScrollRectView"},
        {"type": "FancyDynamicScrollListBinder", "DataKey": "Items", "_numColumns": 1, "_fallbackTemplate": "@plain",
         "_templates": [["Rank", "@gold", ["NumberIsLessThan", 2]], ["Rank", "@silver", "BooleanCheck"]]}],
        "size": [500, 500], "children": [{"id": "content", "anchors": [0, 1, 1, 1], "pivot": [0.5, 1], "size": [0, 0]})" +
         row("gold", 30) + row("silver", 20) + row("plain", 10) + "]}");
    for (int index = 0; index < 3; ++index)
        EXPECT_EQ(RectOfRow(index).value().height, 30 - 10 * index);
}

}  // namespace
}  // namespace Tallow
