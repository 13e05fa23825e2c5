#include "client/ui/core/UIData_testing.h"
#include "client/ui/expressions/BasicExpressionParser.h"
#include "client/ui/fittings/ScreenFittings.h"
#include "client/ui/fittings/WonkyPanel.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/Template.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

namespace Tallow {
namespace {

struct Fittings : UIDataTest {
    Fittings()
        : UIDataTest([](Larkhill::TestModule& module) {
              module.BindInterfaceFromTo<IBasicExpressionParserService, BasicExpressionParserService>();
          }) {}

    Engine::SceneObject& Make(const std::string& text) {
        const std::string address =
            std::string("fittings.") + testing::UnitTest::GetInstance()->current_test_info()->name();
        Engine::Assets::AddJson(address, text);
        Engine::SceneObject& made =
            *Engine::Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root());
        Frames();
        return made;
    }
};

TEST_F(Fittings, ControlsAndCanvasesFollowTheirModels) {
    auto coins = provider->AddModel(IntModel::Create("Coins", 0));
    auto& root = Make(R"({"components": [{"type": "Canvas", "sortingOrder": 10}], "children": [
        {"id": "card", "components": [{"type": "Button"}, {"type": "Canvas"},
            {"type": "InteractivityExpressionBinder", "DataKey": "Coins", "Expression": "[0] > 0"},
            {"type": "CanvasSortOrderBinder", "DataKey": "Coins", "_activeSortOrder": 5, "_inactiveSortOrder": 1}]}]})");
    const Engine::SceneObject& card = *root.Find("card");
    EXPECT_FALSE(card.Get<Engine::Selectable>()->IsInteractable());
    EXPECT_EQ(card.Get<Engine::Canvas>()->SortingOrder, 11);
    coins->SetValue(2);
    Frames();
    EXPECT_TRUE(card.Get<Engine::Selectable>()->IsInteractable());
    EXPECT_EQ(card.Get<Engine::Canvas>()->SortingOrder, 15);
}

TEST_F(Fittings, AGridFillsItsRectangleAndAWonkyPanelExtendsBeyondIt) {
    auto& root = Make(R"({"size": [960, 400],
        "components": [{"type": "ProportionalGridLayoutGroup", "spacing": [10, 10]}, {"type": "WonkyPanel"}],
        "children": [{"id": "a"}, {"id": "b"}, {"id": "c"}]})");
    EXPECT_NEAR(root.Find("a")->Size().x, 313.33f, 0.01f);
    EXPECT_EQ(root.Find("a")->Size().y, 195);
    EXPECT_EQ(root.Find("c")->LocalPosition().y, root.Find("a")->LocalPosition().y);
    EXPECT_EQ(root.Get<WonkyPanel>()->Mesh().Bounds(),
              Engine::Rect::FromCorners({-487.5f, -200}, {490, 210}));
}

TEST_F(Fittings, AListCentresOnAChildAsFarAsItsEndsAllow) {
    auto& root = Make(R"({"id": "view", "size": [200, 100], "components": [
        {"type": "ScrollRect", "content": "@content", "vertical": false},
        {"type": "CenterScrollRectOnChild", "ScrollRect": "@view", "MaskTransform": "@view"}],
        "children": [{"id": "content", "size": [1000, 100], "children": [
            {"id": "near", "size": [50, 50], "position": [300, 20]}, {"id": "end", "size": [50, 50], "position": [-475, 0]}]}]})");
    root.Get<CenterScrollRectOnChild>()->CenterOnContentChild(0);
    EXPECT_NEAR(root.Find("near")->Position().x, 0, 0.01f);
    EXPECT_EQ(root.Find("near")->Position().y, 20);
    root.Get<CenterScrollRectOnChild>()->CenterOnContentChild(1);
    EXPECT_NEAR(root.Find("end")->Position().x, -75, 0.01f);
}

}  // namespace
}  // namespace Tallow
