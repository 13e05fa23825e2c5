#include "client/ui/placement/Placement.h"

#include "client/ui/placement/AccordionPanel.h"
#include "client/ui/placement/TallowSheet.h"
#include "client/ui/scrolling/Scrolling_testing.h"
#include "engine/layout/LayoutElement.h"
#include "engine/platform/Screen.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using Engine::Vector2;
using Engine::Vector3;

struct Placement : ScrollingTest {
    TallowSheet& ShowSheet(const std::string& location) {
        Show(R"({"id": "root", "size": [200, 100], "position": [7, 9], "components": [{"type": "CanvasGroup"},
            {"type": "ActionSource", "_actionName": "Gone"},
            {"type": "TallowSheet", "_sheet": "@root", "_canvasGroup": "@root", "_shouldFireActionOnHideComplete": true,
             "_location": ")" +
             location + "\"}]}");
        return The<TallowSheet>();
    }
};

TEST_F(Placement, ASheetSlidesInFromItsEdgeAndLeavesByItself) {
    const std::vector<std::string>& heard = Record("Gone");
    const struct {
        const char* location;
        Vector2 hidden, shown;
    } cases[] = {{"Top", {7, 100}, {7, 0}}, {"Left", {-200, 9}, {0, 9}}};
    for (auto [location, hidden, shown] : cases) {
        TallowSheet& sheet = ShowSheet(location);
        int calls = 0;
        sheet.Show([&] { ++calls; });
        EXPECT_EQ(sheet.Object().AnchoredPosition(), hidden);
        hand.Wait(2.9f);
        sheet.Show([&] { ++calls; });
        EXPECT_EQ(sheet.Object().AnchoredPosition(), shown);
        EXPECT_EQ(calls, 2);
        hand.Wait(0.3f);
        EXPECT_FALSE(sheet.IsActive());
        EXPECT_FALSE(The<Engine::CanvasGroup>().BlocksTouches);
        Engine::DestroyNow(sheet.Object());
    }
    EXPECT_EQ(heard.size(), 2u);
}

TEST_F(Placement, ASheetThatIsShownWhileItLeavesStays) {
    TallowSheet& sheet = ShowSheet("Bottom");
    sheet.Show();
    hand.Wait(3.05f);
    ASSERT_TRUE(sheet.IsAnimating());
    sheet.Show();
    hand.Wait(1);
    EXPECT_TRUE(sheet.SheetShowing());
}

TEST_F(Placement, AnAccordionStaysOpenUntilItIsStopped) {
    SceneObject& panel =
        Show(R"({"id": "root", "components": [{"type": "CanvasGroup"}, {"type": "AccordionPanel",
        "_panel": "@root", "_canvasGroup": "@root", "_expansionTime": 1, "_expansionEaseType": "Linear"}]})");
    panel.SetLocalScale({1, 0, 1});
    int calls = 0;
    The<AccordionPanel>().PlayThen([&] { ++calls; });
    hand.Wait(0.5f);
    EXPECT_NEAR(panel.LocalScale().y, 0.5f, 0.01f);
    hand.Wait(1);
    EXPECT_EQ(panel.LocalScale().y, 1);
    EXPECT_EQ(The<Engine::CanvasGroup>().Alpha, 1);
    EXPECT_EQ(calls, 1);
    The<AccordionPanel>().Stop();
    EXPECT_EQ(panel.LocalScale().y, 0);
}

TEST_F(Placement, BindersPlaceAndSizeByANumber) {
    auto share = provider->AddModel(FloatModel::Create("Share", 0.25f));
    SceneObject& root = Show(R"({"children": [
        {"id": "from", "size": [1, 1]}, {"id": "to", "size": [1, 1], "position": [100, 0]},
        {"name": "marker", "size": [1, 1], "components": [{"type": "LayoutElement"},
            {"type": "LinearRelativePositionBinder", "DataKey": "Share", "_startPosition": "@from", "_endPosition": "@to"},
            {"type": "LayoutElementPropertyBinder", "DataKey": "Share", "PropertyToSet": "FlexibleHeight"}]}]})");
    for (auto [value, x, flexible] : {std::tuple{0.25f, 25.f, 25'000.f}, {1.5f, 100, 150'000}, {-1, 0, 0}}) {
        share->SetValue(value);
        Frames();
        EXPECT_NEAR(root.Find("marker")->LocalPosition().x, x, 0.001f);
        EXPECT_EQ(The<Engine::LayoutElement>().Measure(Engine::Axis::Vertical),
                  (Engine::LayoutSizes{-1, 0, flexible}));
    }
}

TEST_F(Placement, AWidgetComesBackInItsDefaultState) {
    for (auto [state, isShown] : {std::pair{"Active", true}, {"LastKnownState", false}}) {
        SceneObject& root =
            Show(R"({"children": [{"id": "widget"}], "components": [{"type": "CollapsibleWidgetController",
            "_widgetObject": "@widget", "_widgetDefaultState": ")" +
                 std::string(state) + "\"}]}");
        root.Get<CollapsibleWidgetController>()->ToggleActive();
        root.SetActive(false);
        root.SetActive(true);
        EXPECT_EQ(root.Children()[0]->IsActive(), isShown) << state;
    }
}

TEST_F(Placement, AStoredScaleIsIndependentOfTheParentsScale) {
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
    child.SetLocalPosition({10, 20});
    GlobalScalePositionStorage storage;
    storage.StoreGlobalScaleAndPosition(child);
    for (float scale : {2, 0}) {
        parent.SetLocalScale({scale, scale, scale});
        storage.ApplyStoredGlobalScaleAndPosition(child);
        EXPECT_EQ(child.LocalScale(), Vector3(0.5f, 0.5f, 0.5f));
        EXPECT_EQ(child.LocalPosition(), Vector3(5, 10));
    }
}

TEST_F(Placement, AnOffsetAppliesOnlyOnScreensOfItsAspectRatio) {
    const OffsetByAspectRatio tall{OffsetByAspectRatio::OffsetCondition::IsGreaterThan, 16, 9};
    Engine::Screen::Resize(1080, 2340);
    EXPECT_TRUE(tall.ShouldApplyOffset());
    Engine::Screen::Resize(1536, 2048);
    EXPECT_FALSE(tall.ShouldApplyOffset());
}

}  // namespace
}  // namespace Tallow
