#pragma once

#include "client/foundation/events/GameEventManager.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/interaction/UiAllowDenyListSystem.h"
#include "client/ui/lists/Lists_testing.h"
#include "client/ui/scrolling/TallowScrollRect.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

// A navigation that is in a transition as long as a test says so.
struct StandingNavigation final : Larkhill::Object, INavigationService {
    bool IsInTransition() const override { return isInTransition; }
    bool HandleNavigationRequest(std::string_view) override { return false; }
    void MakeWay() override {}
    bool DispatchStateEvent(int32_t, ActionParams) override { return false; }
    Navspace* GetNavspace(std::string_view) const override { return nullptr; }
    StatelyState* GetCurrentState(std::string_view) const override { return nullptr; }
    void Update(float) override {}
    void AddNavSpace(const StatelyNavSpaceModel&) override {}
    void RegisterNavigationRoot(Engine::SceneObject&) override {}

    bool isInTransition = false;
};

// The base of tests for scroll rects. Besides what a ListsTest has, it binds the InputGate, which controls
// need.
class ScrollingTest : public ListsTest {
  protected:
    ScrollingTest()
        : ListsTest([](Larkhill::TestModule& module) {
              module.BindConcreteType<GameEventManager>();
              module.BindConcreteType<InputGate>();
              module.BindInterfaceFromTo<IUiAllowDenyListSystem, UiAllowDenyListSystem>();
              module.BindInterfaceFromTo<INavigationService, StandingNavigation>()
                  .AndShareBindingWith<StandingNavigation>();
          }) {}

    // Shows the scroll rect "pages", 400 wide in the middle of the screen, with a page of that width for each
    // item of a list. `components` are added to those of the scroll rect; each begins with a comma.
    TallowScrollRect& ShowPages(const std::string& components = "", const std::string& key = "Items") {
        Show(R"({"id": "pages", "name": "pages", "size": [400, 200], "components": [{"type": "UIImage"},
            {"type": "TallowScrollRect", "content": "@content", "vertical": false},
            {"type": "RelativeListBinder", "DataKey": ")" +
             key + R"(", "Template": "@page", "Content": "@content"})" + components + R"(], "children": [
            {"id": "content", "anchors": [0, 0, 0, 1], "pivot": [0, 0.5], "size": [0, 0],
             "components": [{"type": "RowLayout", "expandsHeight": true}, {"type": "SizeFitter", "width": "Preferred"}]},
            {"id": "page", "components": [{"type": "RelativeBindingContainer"}, {"type": "TestRow", "DataKey": "*"},
                                          {"type": "LayoutElement", "preferredWidth": 400}]}]})");
        Frames(4);
        return The<TallowScrollRect>();
    }
    // Returns how many pages the scroll rect is scrolled from the first page.
    float Scrolled() { return -The<TallowScrollRect>().Content->AnchoredPosition().x / 400; }
};

}  // namespace Tallow
