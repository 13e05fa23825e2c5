#pragma once

#include "client/meta/deeplinks/actions/NavigationActionProcessor.h"
#include "client/ui/core/UIHold.h"

namespace Tallow {

class GameStateController;
class INavigationService;
class InputBlockerController;
struct GenericTreeNode;

// Moves to the screen at the end of a path; first to another game state, if a node on it requires one. Without a path
// the screen is there already, and only what lies over it goes.
class StatelyNavigationAction final : public NavigationAction {
    INJECTABLE();

  public:
    explicit StatelyNavigationAction(std::vector<const GenericTreeNode*> transitions)
        : _transitions(std::move(transitions)) {}

  private:
    void Process() override;
    void OnEarlierNavigationComplete();
    void StartStatelyTransition();
    void OnFluentTransitionCompleted();
    void OnNavigationToStateComplete();

    INavigationService* _navigationService = nullptr;
    GameStateController* _gameStateController = nullptr;
    InputBlockerController* _inputBlockerController = nullptr;

    const std::vector<const GenericTreeNode*> _transitions;
    UIHold _inputBlock;
};

}  // namespace Tallow
