// A scene that is no part of the game: three columns of cards. Code creates the cards, and a tap selects one.

#include "client/ui/lists/fancy/FancyPanelItems.h"
#include "client/ui/lists/fancy/FancyPanelLayouts.h"
#include "client/ui/lists/fancy/FancyScrollRectView.h"
#include "client/ui/lists/Lists_testing.h"
#include "engine/controls/Button.h"

namespace Tallow {
namespace {

struct TestItemData {
    int ItemId = 0;
    bool IsSelected = false;
};

struct TestItemAdapter {
    static void Apply(Engine::Button& view, const TestItemData& data) {
        view.Object().SetName("Item Id: " + std::to_string(data.ItemId));
        view.Object().Find("selected", Engine::Include::Inactive)->SetActive(data.IsSelected);
    }
};

class TestItemFancyPanelItem final
    : public FancyPanelPooledItemFromAdapter<Engine::Button, TestItemData, TestItemAdapter> {
  public:
    using FancyPanelPooledItemFromAdapter::FancyPanelPooledItemFromAdapter;

  private:
    void Bind(Engine::Button& view) override {
        ApplyAdapter();
        _listening = view.Clicked.Listen([this] {
            Data.IsSelected = !Data.IsSelected;
            ApplyAdapter();
        });
    }
    void Unbind(Engine::Button& view) override { view.Clicked.StopListening(_listening); }

    int _listening = 0;
};

using FancyDemonstration = ListsTest;

TEST_F(FancyDemonstration, ASelectionStaysWithItsItemAndNotWithTheView) {
    Engine::SceneObject& list =
        Show(R"({"name": "cards", "size": [300, 300], "components": [{"type": "UIImage"},
        {"type": "Mask"}, {"type": "ScrollRect", "content": "@content", "horizontal": false, "movementType": "Clamped"},
        {"type": "FancyScrollRectView", "_disableScrollPositionCache": true}], "children": [
        {"id": "content", "anchors": [0, 1, 1, 1], "pivot": [0.5, 1], "size": [0, 0]},
        {"name": "unused", "active": false, "children": [{"anchors": [0.5, 1, 0.5, 1], "size": [100, 100],
         "components": [{"type": "UIImage"}, {"type": "Button"}], "children": [{"name": "selected"}]}]}]})");
    Engine::SceneObject& unused = *list.Find("unused", Engine::Include::Inactive);
    auto pool = std::make_shared<DelegateBasedFancyPanelPooler>(
        *unused.Children()[0], unused, [](Engine::SceneObject&) {},
        [&](Engine::SceneObject& view) { view.SetParent(&unused); }, [](Engine::SceneObject&) {});
    auto columns = std::make_unique<FancyPanelColumnLayoutProvider>();
    columns->NumColumns = 3;
    columns->ColumnWidth = 100;
    columns->RowPadding = 5;
    FancyPanel& panel = The<FancyScrollRectView>().MainContentPanel();
    panel.SetLayoutProvider(std::move(columns));
    for (int id = 0; id < 60; ++id)
        panel.AddItem(std::make_unique<TestItemFancyPanelItem>(TestItemData{id}, pool));
    Frames();

    hand.Tap("Item Id: 4");
    hand.TurnWheel("cards", {0, -100});
    EXPECT_TRUE(hand.FindAll("selected").empty());
    hand.Tap("Item Id: 59");
    hand.TurnWheel("cards", {0, 100});
    ASSERT_EQ(hand.FindAll("selected").size(), 1u);
    EXPECT_EQ(hand.Find("selected").Parent()->Name(), "Item Id: 4");
}

}  // namespace
}  // namespace Tallow
