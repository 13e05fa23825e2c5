/*
 * Drives panels through their public calls and checks which views appear, in what order and how
 * many clones that took. The fixture joins a panel, a vertical layout and a pool whose hooks count
 * clones and park returned ones under another object. Most checks go through ShownIn, which sets
 * the window, finalizes the layout and reads the names of the views below the content object. The
 * last test needs no scene and checks the column arithmetic alone.
 */
#include "client/ui/lists/fancy/FancyPanelItems.h"
#include "client/ui/lists/fancy/FancyPanelLayouts.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using Engine::Vector2;
using testing::ElementsAre;

struct NamingAdapter {
    static void Apply(Engine::CanvasGroup& view, const std::string& name) { view.Object().SetName(name); }
};
using NamedItem = FancyPanelPooledItemFromAdapter<Engine::CanvasGroup, std::string, NamingAdapter>;

// Items are 100 high. A view is renamed after the item that it shows.
struct FancyPanelTest : Engine::SceneTest {
    FancyPanelTest() {
        source.SetSize({100, 100});
        source.SetAnchors({0.5f, 1}, {0.5f, 1});
        // The pooled items bind to this component, so each clone must have it.
        source.Add<Engine::CanvasGroup>();
        panel.SetContentPanel(content);
        panel.SetLayoutProvider(std::make_unique<FancyPanelVerticalLayoutProvider>());
    }

    FancyPanelItemHandle Add(FancyPanel& to, std::string name) {
        return to.AddItem(std::make_unique<NamedItem>(name, pool));
    }
    // Makes the part of the panel from `top` to `bottom` visible, and returns the names of the views in the
    // order in which they are drawn.
    std::string ShownIn(float top, float bottom) {
        panel.OnVisibleAreaChanged(top, bottom);
        // The window by itself places nothing; views are taken and returned in this call.
        panel.FinalizeLayout();
        std::string names;
        for (auto* view : content.GetAllBelow<Engine::CanvasGroup>())
            names += view->Object().Name();
        return names;
    }

    SceneObject& source = SceneObject::Create("source");
    SceneObject& home = SceneObject::Create("home");
    SceneObject& content = FancyPanel::CreateContentPanel("content");
    int created = 0;
    // Moving returned views to home keeps their old names out of ShownIn and lets a test count
    // them there. The pool is built from source and home, so it must be declared after them.
    std::shared_ptr<FancyPanelItemPool> pool = std::make_shared<DelegateBasedFancyPanelPooler>(
        source, home, [this](SceneObject&) { ++created; },
        [this](SceneObject& view) { view.SetParent(&home); }, [](SceneObject&) {});
    FancyPanel panel;
};

TEST_F(FancyPanelTest, OnlyItemsThatTouchTheWindowHaveAView) {
    for (const char* name : {"a", "b", "c", "d", "e"})
        Add(panel, name);
    // Item b starts at 100, exactly on the window's lower edge, and touching is enough.
    EXPECT_EQ(ShownIn(0, 100), "ab");
    // The window starts at 301 because c ends at 300 and would still touch it there.
    EXPECT_EQ(ShownIn(301, 450), "de");
    EXPECT_EQ(created, 2) << "those that leave serve those that come";
    EXPECT_EQ(content.Size().y, 500);
    // Item d starts 300 down and is 100 high, so its middle lies at -350, as y points up here.
    EXPECT_EQ(content.Find("d")->AnchoredPosition().y, -350);

    const std::vector<FancyPanelItemHandle> handles = panel.GetAllItems();
    panel.SetForceVisible(handles[0], true);
    panel.SetRenderOnTop(handles[3], true);
    // Item a lies above the window but is forced to show, and d is drawn after the others because
    // it is on top.
    EXPECT_EQ(ShownIn(301, 450), "ead");
    panel.RenderLast(handles[4]);
    // RenderLast takes e past a, but not past d.
    EXPECT_EQ(ShownIn(301, 450), "aed");

    panel.RemoveItem(handles[4]);
    EXPECT_EQ(ShownIn(301, 450), "ad");
    EXPECT_EQ(content.Size().y, 400);
    // The forced item counts as visible, though it lies outside the window.
    EXPECT_THAT(panel.VisibleIds(), ElementsAre(handles[0].Id, handles[3].Id));
    EXPECT_THROW(panel.RemoveItem(handles[4]), std::out_of_range);
}

TEST_F(FancyPanelTest, PanelsCanBeNestedCollapsedAndRemoved) {
    SceneObject& header = SceneObject::Create("header");
    header.SetSize({100, 50});
    const FancyPanelItemHandle top = panel.AddItem(std::make_unique<CollapsibleFancyPanelItem>(header));
    const FancyPanelItemHandle section = panel.AddItem(FancyPanel::CreateSubPanelWithSceneObject("section"));
    // The outer panel owns the section, so this reference is good only until the section is
    // removed.
    FancyPanel& inner = *panel.FindContentPanel(section);
    inner.SetLayoutProvider(std::make_unique<FancyPanelVerticalLayoutProvider>());
    Add(inner, "a");
    const FancyPanelItemHandle b = Add(inner, "b");
    panel.AddItem(std::make_unique<FancyPanelSpacerItem>(10));
    Add(panel, "c");

    // The header takes 0 to 50, a takes 50 to 150 and b starts at 150, so a window that ends at
    // 149 just misses b.
    EXPECT_EQ(ShownIn(0, 149), "a");
    // The offset adds up both panels: 50 for the header and 100 for a.
    EXPECT_EQ(panel.GetLayoutOffsetOfChild(b), (Vector2{0, 150}));
    static_cast<CollapsibleFancyPanelItem&>(panel.GetItem(top)).SetCollapsed(true);
    // Without the header's 50, a starts at 0 and b at 100, so both are in the window.
    EXPECT_EQ(ShownIn(0, 149), "ab");
    // Item b now ends at 200 and the spacer at 210, so only c has a view here.
    EXPECT_EQ(ShownIn(205, 300), "c");
    EXPECT_EQ(ShownIn(0, 149).size(), 2u);
    panel.RemoveItem(section);
    EXPECT_EQ(ShownIn(0, 149), "c");
    // All clones are back under home except the one that c still uses.
    EXPECT_EQ(std::ssize(home.Children()), created - 1) << "the section has given its views back";
}

TEST_F(FancyPanelTest, AViewWithoutItsComponentIsRefused) {
    panel.AddItem(std::make_unique<FancyPanelPooledItem<FancyPanelView>>(pool));
    // The template has only a CanvasGroup. The item is accepted when added and fails once it
    // becomes visible and looks for its component.
    EXPECT_THAT([&] { ShownIn(0, 100); },
                testing::ThrowsMessage<std::invalid_argument>(testing::HasSubstr("FancyPanelView")));
}

TEST_F(FancyPanelTest, APanelViewShowsAllItsItems) {
    // The component copies Layout in OnCreated. The object stays inactive until NumColumns is set,
    // as a copy with 0 columns would show nothing.
    content.SetActive(false);
    FancyPanelView& view = content.Add<FancyPanelView>();
    view.Layout.NumColumns = 1;
    content.SetActive(true);
    for (int i = 0; i < 50; ++i)
        Add(view.GetFancyPanel(), "x");
    // One frame reaches OnLateFrame, which finalizes the layout of the 50 items.
    Engine::Step(0.1f);
    EXPECT_EQ(created, 50);
}

TEST(FancyPanelColumns, FillRowsAroundTheMiddle) {
    // With three columns the rows are 30, 10 and 10 high. The last starts at 1 + 30 + 5 + 10 + 5 =
    // 51, and the panel ends at 51 + 10 + 2 = 63.
    const float heights[] = {10, 30, 10, 10, 10, 10, 10};
    const struct {
        int columns;
        bool centres;
        Vector2 last;
        float height;
    } cases[] = {
        {3, false, {-100, 51}, 63}, {3, true, {0, 51}, 63}, {5, true, {50, 36}, 48}, {0, true, {}, 3}};
    for (auto [columns, centres, last, height] : cases) {
        FancyPanelColumnLayoutProvider layout;
        layout.TopPadding = 1;
        layout.BottomPadding = 2;
        layout.RowPadding = 5;
        layout.ColumnWidth = 100;
        layout.NumColumns = columns;
        layout.CenterPartialRows = centres;
        std::vector<Vector2> offsets;
        EXPECT_EQ(layout.ProvideLayout(heights, offsets), height);
        // Zero columns give no offsets, and the height is just the paddings, 1 + 2 = 3.
        EXPECT_EQ(offsets.empty() ? Vector2{} : offsets.back(), last);
    }
}

}  // namespace
}  // namespace Tallow
