#pragma once

#include "client/gameflow/loading/NavigationWait.h"
#include "client/meta/deeplinks/actions/NavigationActionProcessor.h"
#include "client/ui/core/UIHold.h"

namespace Tallow {

class GameStateController;
class INavigationService;
class InputBlockerController;
struct GenericTreeNode;

// Navigates to the screen at the end of a path. If a node on the path requires another game state, enters
// that game state first. An empty path means that the screen is open already: then this action only closes
// the dialogs that need no answer.
class StatelyNavigationAction final : public NavigationAction {
    INJECTABLE();

  public:
    explicit StatelyNavigationAction(std::vector<const GenericTreeNode*> transitions)
        : _transitions(std::move(transitions)) {}

  private:
    void Process() override;
    void StartStatelyTransition();
    void OnNavigationToStateComplete();
    void WhenNavigated(void (StatelyNavigationAction::*next)()) {
        _navigation.Await(*_navigationService, {this, next});
    }

    INavigationService* _navigationService = nullptr;
    GameStateController* _gameStateController = nullptr;
    InputBlockerController* _inputBlockerController = nullptr;

    const std::vector<const GenericTreeNode*> _transitions;
    NavigationWait _navigation;
    UIHold _inputBlock;
};

}  // namespace Tallow
