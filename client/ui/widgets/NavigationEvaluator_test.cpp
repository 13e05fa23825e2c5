#include "client/ui/core/UIData_testing.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/root/UI_testing.h"
#include "client/ui/stately/StatelyState.h"

namespace Tallow {
namespace {

using ConditionalNavigation = UITest;

TEST_F(ConditionalNavigation, FollowsTheFirstEntryWhoseConditionHolds) {
    Engine::Assets::AddJson("fork.Navigation", R"({"components": [{"type": "NavigationRoot"},
        {"type": "TallowNavigationBehaviour", "_navSpaces": [["Screens", 0, "@screens"]]}], "children": [
        {"id": "screens", "base": "nav.Space", "default": "@other",
         "transitions": [["@fork", "fork"], ["@rich", "rich"], ["@other", "other"]], "children": [
          {"id": "rich", "base": "nav.Screen"}, {"id": "other", "base": "nav.Screen"},
          {"id": "fork", "base": "nav.Screen", "components": [{"type": "NavigationOnStateEnter", "_dataKey": "Coins",
           "_navigationActions": [["rich", ["NumberIsGreaterThan", 9]], ["", ["NumberIsEqual", 0], true]],
           "_elseNavigationAction": "other"}]}]}]})");
    Start();
    StartNavigation("fork.Navigation");
    auto coins = Data().AddDataProvider<TestDataProvider>()->AddModel(IntModel::Create("Coins"));
    for (auto [amount, state] : {std::pair{10, "rich"}, {5, "fork"}, {0, "other"}}) {
        coins->SetValue(amount);
        Navigate("fork");
        EXPECT_EQ(Navigation().GetCurrentState("Screens")->Name(), state);
    }
}

}  // namespace
}  // namespace Tallow
