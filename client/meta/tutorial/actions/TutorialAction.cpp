#include "client/meta/tutorial/actions/TutorialAction.h"

#include "client/meta/tutorial/TutorialServices.h"
#include "client/ui/overlays/FullScreenOverlayController.h"

namespace Tallow {

void BasicWaitForCompleteTutorialAction::Enter() {
    _isComplete = false;
    EnterAction();
}

void BasicWaitForCompleteTutorialAction::Exit() {
    ExitAction();
    _waitForExit.Release();
    _isComplete = true;
}

void BasicWaitForCompleteTutorialAction::MarkCompleteAndWaitForExit() {
    if (_isComplete) return;
    _waitForExit = _services.InputBlocker->Hold("WaitForExit");
    _isComplete = true;
}

Larkhill::Callback<> BasicWaitForCompleteTutorialAction::Completion() {
    return {this, &BasicWaitForCompleteTutorialAction::MarkCompleteAndWaitForExit};
}

void TutorialActionChain::EnterStep(size_t step) {
    _currentStep = step;
    if (step == _subActions.size()) return MarkCompleteAndWaitForExit();
    _current = _subActions[step].get();
    _current->Enter();
}

void TutorialActionChain::Evaluate() {
    if (_current) _current->Evaluate();
    if (!_current || !_current->IsComplete()) return;
    std::exchange(_current, nullptr)->Exit();
    EnterStep(_currentStep + 1);
}

// Exits the current action together with the chain, so that the action cleans up. An action that waits for a
// tap, for example, has to remove its invisible button, or take its target off the allow list.
void TutorialActionChain::ExitAction() {
    if (_current) std::exchange(_current, nullptr)->Exit();
}

void TutorialActionChain::Kill() {
    _current = nullptr;
    for (const TutorialActionPointer& action : _subActions)
        action->Kill();
    Exit();
}

void TutorialActionChain::Reset() {
    for (const TutorialActionPointer& action : _subActions)
        action->Reset();
}

void TutorialActionChain::HandleTutorialEvent(std::string_view eventId) {
    if (_current) _current->HandleTutorialEvent(eventId);
}

}  // namespace Tallow
