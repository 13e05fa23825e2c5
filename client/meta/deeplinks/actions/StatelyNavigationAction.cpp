#include "client/meta/deeplinks/actions/StatelyNavigationAction.h"

#include "client/gameflow/machine/GameStateController.h"
#include "client/gameflow/machine/RequireGameStateTransition.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/screens/NavigationTree.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/stately/StatelyManager.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

INJECT_FIELDS(StatelyNavigationAction, NavigationAction, _navigationService, _gameStateController,
              _inputBlockerController)

void StatelyNavigationAction::Process() {
    // If the player has already begun a navigation, wait until it ends. That navigation would lead away from
    // the target again, and its end would be mistaken for the end of this action's navigation.
    if (_navigationService->IsInTransition()) return WhenNavigated(&StatelyNavigationAction::Process);
    if (_transitions.empty()) {
        _navigationService->MakeWay();
        return OnActionCompleted(true, "The state is there");
    }

    const RequireGameStateTransition* required = nullptr;
    for (const GenericTreeNode* node : _transitions)
        if (const auto* requirement = node->Object->Get<RequireGameStateTransition>()) required = requirement;
    if (!required || required->GetFluentTransitionId() == _gameStateController->ActiveLeafStateId())
        return StartStatelyTransition();

    // Entering the required game state also opens that state's screen. Wait until it is open. If it is the
    // target, this action is complete. Otherwise, navigate on to the target.
    if (_transitions.back()->Object->Get<RequireGameStateTransition>()) {
        WhenNavigated(&StatelyNavigationAction::OnNavigationToStateComplete);
    } else {
        _inputBlock = _inputBlockerController->Hold("StatelyNavigationAction");
        WhenNavigated(&StatelyNavigationAction::StartStatelyTransition);
    }
    _gameStateController->TransitionToWithoutLoadingScreen(required->GetFluentTransitionId());
}

void StatelyNavigationAction::StartStatelyTransition() {
    WhenNavigated(&StatelyNavigationAction::OnNavigationToStateComplete);
    StatelyState& target = *_transitions.back()->Object->Get<StatelyState>();
    NotifyTutorial("NavigationAction");  // aborts a tutorial that points at the current screen
    target.Manager()->Navigator().NavigateTo(target);
    _inputBlock = {};
}

void StatelyNavigationAction::OnNavigationToStateComplete() {
    // Close the dialogs. Navigating to another page has already closed them, but navigating within the same
    // page leaves them open.
    _navigationService->MakeWay();
    OnActionCompleted(true, "Stately transition complete");
}

}  // namespace Tallow
