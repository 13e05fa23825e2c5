#include "client/ui/screens/WayBack.h"

#include <algorithm>

#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/stately/StatelyState.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Handles the action "LeavePage": returns to the page from which the present one was opened, whether by a
// link, a toast or a button. Forgets the earlier pages when the player arrives at the home page.
class WayBackDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigation, _dataTransfer);

    static constexpr std::string_view kWayHome = "enter_home";

    struct Step {
        const StatelyState* Page;
        std::optional<DialogLeftForAPage> Dialog;
    };

    void Initialize() override {
        AddActionListener<&WayBackDataProvider::OnLeavePage>("LeavePage", this);
        Subscribe<&WayBackDataProvider::OnStateChanged>(_navigation->NavspaceStateChanged, this);
    }

    // Returns the page to which a state belongs. Pages are the states directly below the state that has the
    // transition "enter_home".
    static const StatelyState* PageOf(const StatelyState* state) {
        while (state && !(state->StateMachine() && state->StateMachine()->GetLocalTransition(kWayHome)))
            state = state->StateMachine();
        return state;
    }

    static std::string_view TransitionTo(const StatelyState& page) {
        for (const StateTransition& transition : page.StateMachine()->Transitions)
            if (PageOf(transition.Target) == &page) return transition.TransitionName;
        return kWayHome;
    }

    void OnStateChanged(std::string_view, StatelyState*, StatelyState* state) {
        const StatelyState* page = PageOf(state);
        if (!page || page == _page) return;
        const StatelyState* before = std::exchange(_page, page);
        _actionRegistry->TriggerAction("LeaveForAPage");
        auto dialog = _dataTransfer->ReceiveData<DialogLeftForAPage>();
        if (before) _navigation->MakeWay();
        if (TransitionTo(*page) == kWayHome) return _way.clear();
        const auto known = std::ranges::find(_way, page, &Step::Page);
        if (known != _way.end())
            _way.erase(known, _way.end());
        else if (before)
            _way.push_back({before, std::move(dialog)});
    }

    void OnLeavePage() {
        const Step step = _way.empty() ? Step() : _way.back();
        _navigation->HandleNavigationRequest(step.Page ? TransitionTo(*step.Page) : kWayHome);
        if (step.Dialog) step.Dialog->Reopen();
    }

    INavigationService* _navigation = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    const StatelyState* _page = nullptr;
    std::vector<Step> _way;
};
AUTHORED(WayBackDataProvider, UIDataProviderBase);

}  // namespace Tallow
