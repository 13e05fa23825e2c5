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
    // What the player has begun arrives first. It would lead away again, and its end would be taken for this one's.
    if (_navigationService->IsInTransition())
        return Subscribe<&StatelyNavigationAction::OnEarlierNavigationComplete>(
            _navigationService->NavTransitionComplete, this);
    if (_transitions.empty()) {
        _navigationService->MakeWay();
        return OnActionCompleted(true, "The state is there");
    }

    const RequireGameStateTransition* required = nullptr;
    for (const GenericTreeNode* node : _transitions)
        if (const auto* requirement = node->Object->Get<RequireGameStateTransition>()) required = requirement;
    if (!required || required->GetFluentTransitionId() == _gameStateController->ActiveLeafStateId())
        return StartStatelyTransition();

    // The game state opens a screen of its own, which may be the one that is wanted.
    auto& completed = _navigationService->NavTransitionComplete;
    if (_transitions.back()->Object->Get<RequireGameStateTransition>()) {
        Subscribe<&StatelyNavigationAction::OnNavigationToStateComplete>(completed, this);
    } else {
        _inputBlock = _inputBlockerController->Hold("StatelyNavigationAction");
        Subscribe<&StatelyNavigationAction::OnFluentTransitionCompleted>(completed, this);
    }
    _gameStateController->TransitionToWithoutLoadingScreen(required->GetFluentTransitionId());
}

void StatelyNavigationAction::OnEarlierNavigationComplete() {
    if (_navigationService->IsInTransition()) return;  // the next one has begun
    Unsubscribe<&StatelyNavigationAction::OnEarlierNavigationComplete>(
        _navigationService->NavTransitionComplete, this);
    Process();
}

void StatelyNavigationAction::StartStatelyTransition() {
    Subscribe<&StatelyNavigationAction::OnNavigationToStateComplete>(
        _navigationService->NavTransitionComplete, this);
    StatelyState& target = *_transitions.back()->Object->Get<StatelyState>();
    NotifyTutorial("NavigationAction");  // a lesson that points at this screen gives way
    target.Manager()->Navigator().NavigateTo(target);
}

void StatelyNavigationAction::OnFluentTransitionCompleted() {
    Unsubscribe<&StatelyNavigationAction::OnFluentTransitionCompleted>(
        _navigationService->NavTransitionComplete, this);
    StartStatelyTransition();
    _inputBlock = {};
}

void StatelyNavigationAction::OnNavigationToStateComplete() {
    Unsubscribe<&StatelyNavigationAction::OnNavigationToStateComplete>(
        _navigationService->NavTransitionComplete, this);
    // Another page has closed the dialogs as it came, one within the same page has not.
    _navigationService->MakeWay();
    OnActionCompleted(true, "Stately transition complete");
}

}  // namespace Tallow
