#include "client/meta/tutorial/actions/WaitActions.h"

#include <fmt/format.h>

#include "client/foundation/log/TallowLog.h"
#include "client/meta/tutorial/pointers/OverlayText.h"
#include "client/meta/tutorial/progress/ITutorialController.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/core/Time.h"

namespace Tallow {
namespace {

void LogTargetNotFound(std::string_view action, float seconds, std::string_view targetId) {
    TallowLog::Error(LogCategory::Ui,
                     fmt::format("[{0}] Target ID not found after {1} seconds! Target ID: {2}", action,
                                 seconds, targetId));
}

}  // namespace

void TutorialActionWait::Enter() {
    _timer = _duration;
    if (_blockInput) _block = _services.InputBlocker->Hold("TutorialActionWait");
}

void TutorialActionWait::Evaluate() { _timer -= Engine::Time::Delta(); }

void TutorialActionWaitForTime::Evaluate() {
    _elapsedSeconds += Engine::Time::Delta();
    if (_elapsedSeconds > _secondsToWait) MarkCompleteAndWaitForExit();
}

void TutorialActionWaitForTapFullScreen::EnterAction() {
    _catcher.Show({}, {this, [this] {
                           Engine::SceneObject* object = _catcher.Instance();
                           auto* button = object ? object->Get<ITallowSelectable>() : nullptr;
                           if (!button) return MarkCompleteAndWaitForExit();
                           _button = object;
                           _services.OverlayText->ShowThatATapGoesOn(true);
                           Subscribe<&TutorialActionWaitForTapFullScreen::MarkCompleteAndWaitForExit>(
                               button->OnInteractSucceeded, this);
                       }});
}

void TutorialActionWaitForTapFullScreen::ExitAction() {
    if (Engine::SceneObject* object = std::exchange(_button, nullptr))
        Unsubscribe<&TutorialActionWaitForTapFullScreen::MarkCompleteAndWaitForExit>(
            object->Get<ITallowSelectable>()->OnInteractSucceeded, this);
    _services.OverlayText->ShowThatATapGoesOn(false);
    _catcher.Hide();
}

void TutorialActionWaitForTapOnTarget::EnterAction() {
    Engine::SceneObject* object = _services.Targets->GetObject(_tapTargetId);
    auto* selectable = object ? object->Get<ITallowSelectable>() : nullptr;
    if (!selectable) {
        TallowLog::Error(LogCategory::Ui,
                         "Tap target " + _tapTargetId +
                             (object ? " does not have a TallowSelectable component!" : " does not exist!"));
        return MarkCompleteAndWaitForExit();
    }
    _tapTargetObject = object;
    _services.Lists->AddSceneObjectToAllowList(*object);
    Subscribe<&TutorialActionWaitForTapOnTarget::MarkCompleteAndWaitForExit>(selectable->OnInteractAttempted,
                                                                             this);
}

void TutorialActionWaitForTapOnTarget::ExitAction() {
    Engine::SceneObject* object = std::exchange(_tapTargetObject, nullptr);
    if (!object) return;
    _services.Lists->RemoveSceneObjectFromAllowList(object);
    if (auto* selectable = object->Get<ITallowSelectable>())
        Unsubscribe<&TutorialActionWaitForTapOnTarget::MarkCompleteAndWaitForExit>(
            selectable->OnInteractAttempted, this);
}

void TutorialActionWaitUntilTargetIsAvailable::Enter() {
    _timerDuration =
        static_cast<float>(_services.NamedValues->IntValue(NamedInts::WaitForTutorialTargetTime));
    _timer = _timerDuration;
    _block = _services.InputBlocker->Hold("TutorialActionWaitUntilTargetIsAvailable");
}

void TutorialActionWaitUntilTargetIsAvailable::Evaluate() {
    _complete = _services.Targets->HasRegisteredObject(_targetId);
    if (_complete) return;
    _timer -= Engine::Time::Delta();
    _complete = _timer < 0;
    if (_complete) LogTargetNotFound("TutorialActionWaitUntilTargetIsAvailable", _timerDuration, _targetId);
}

void TutorialActionHighlight::Enter() {
    _timer = TimeoutDuration;
    ActIfKnown();
}

void TutorialActionHighlight::Evaluate() {
    if (_isComplete) return;
    _timer -= Engine::Time::Delta();
    if (_timer > 0) return ActIfKnown();
    LogTargetNotFound("TutorialActionHighlightTarget", TimeoutDuration, _targetId);
    _isComplete = true;
}

void TutorialActionHighlight::ActIfKnown() {
    _isComplete = _isKnown();
    if (_isComplete) _act();
}

void TutorialActionCompleteTutorialServerCall::EnterAction() {
    constexpr std::string_view kHoldId = "TutorialActionCompleteTutorialServerCall";
    _block = _services.InputBlocker->Hold(kHoldId);
    _waitScreen = _services.WaitScreen->Hold(kHoldId);
    _services.Controller->CompleteTutorial(_tutorialAlias, Completion());
}

void TutorialActionCompleteTutorialServerCall::ExitAction() {
    _block.Release();
    _waitScreen.Release();
}

}  // namespace Tallow
