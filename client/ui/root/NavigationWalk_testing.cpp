#include "client/ui/root/NavigationWalk_testing.h"

#include <algorithm>
#include <set>

#include "client/foundation/injection/Injector.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/root/UIRoot.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "client/ui/screens/UINavigationState.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

namespace {

using Findings = std::set<std::string>;

std::vector<std::string> PanelsOf(const StatelyState& state) {
    const auto* desired = state.GetBehaviour<IDesiredPanels>();
    return desired ? desired->GetDesiredPanelsToLoad() : std::vector<std::string>();
}

void CheckAsAuthored(const StatelyState& state, Findings& findings) {
    for (const StateTransition& transition : state.Transitions)
        if (!transition.Target)
            findings.insert(state.Path() + ": " + transition.TransitionName + " has no target");
    for (const StatelyState* above = state.StateMachine(); above; above = above->StateMachine())
        for (const std::string& panel : PanelsOf(state))
            if (std::ranges::count(PanelsOf(*above), panel))
                findings.insert(state.Path() + ": " + above->Name() + " lists " + panel + " too");
}

void CheckAsShown(const StatelyState& state, Findings& findings) {
    Larkhill::Injector& injector = *Larkhill::Injector::Instance();
    const Engine::SceneObject& uiRoot = injector.Get<UIRootBehaviour>()->Object();
    for (const SmartBinderBase* binder : uiRoot.GetAllBelow<SmartBinderBase>()) {
        const auto keys = binder->GetDataKeys();
        const bool wantsModels = binder->IsActive() && binder->IsBindingEnabled() &&
                                 binder->IsBindingPermitted() && !keys.empty() &&
                                 std::ranges::none_of(keys, &UIDataKeyRoot::Empty);
        if (wantsModels && !binder->IsBound())
            findings.insert(state.Path() + ": unbound. " + binder->BinderDescription());
    }

    for (const IActionSource* source : uiRoot.GetAllBelow<IActionSource>())
        for (const std::string_view action : source->RequestedActions())
            if (!action.empty() && !injector.Get<IUIActionRegistry>()->HasActionListener(action))
                findings.insert(state.Path() + ": nobody answers the action " + std::string(action));

    std::vector<ITransitionSource*> sources = uiRoot.GetAllBelow<ITransitionSource>();
    std::ranges::move(state.Object().GetAllAbove<ITransitionSource>(Engine::Include::Inactive),
                      std::back_inserter(sources));
    for (const ITransitionSource* source : sources) {
        const std::string_view name = source->RequestedTransition();
        auto knowsIt = [&](const auto& space) { return space->Manager.CanProcessTransition(name); };
        if (!name.empty() &&
            std::ranges::none_of(injector.Get<TallowNavigationManager>()->Navspaces(), knowsIt))
            findings.insert(state.Path() + ": no space knows the transition " + std::string(name));
    }
}

}  // namespace

std::vector<std::string> NavigationWalk::Walk(Navspace& space) const {
    Findings findings;
    StatelyNavigator& navigator = space.Manager.Navigator();
    StatelyState& start = *navigator.CurrentState();
    auto goTo = [&](StatelyState& state) {
        // Rest returns when the screens stand still, but a state may still be waiting for its UnloadTimeout.
        // So Rest is called again, up to kMaxRests times.
        constexpr int kMaxRests = 100;
        navigator.NavigateTo(state);
        for (int rests = 0; rests < kMaxRests && navigator.IsTransitioning(); ++rests)
            Rest();
        Rest();
    };
    for (StatelyState* state :
         space.GetRootState()->Object().GetAllBelow<StatelyState>(Engine::Include::Inactive)) {
        CheckAsAuthored(*state, findings);
        if (state->AsMachine() || (IsLeftOut && IsLeftOut(*state))) continue;
        for (int visit = 0; visit < 2; ++visit) {
            goTo(*state);
            if (navigator.IsTransitioning()) findings.insert(state->Path() + ": it does not come to rest");
            CheckAsShown(*navigator.CurrentState(), findings);
            if (OnShown) OnShown(*state);
        }
    }
    goTo(start);
    return {findings.begin(), findings.end()};
}

}  // namespace Tallow
