/*
 * Runs the actions of one deeplink in order, each starting when the one before it has succeeded.
 * Process fills the queue, each action reports to OnActionProcessed, and the last or first failing
 * one triggers the callback.
 */
#include "client/meta/deeplinks/actions/NavigationActionProcessor.h"

#include <memory>

#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/deeplinks/format/DeeplinkOperation.h"

namespace Tallow {

void NavigationAction::Run(Larkhill::Callback<bool> onProcessed) {
    _onProcessed = std::move(onProcessed);
    Process();
}

void NavigationAction::OnActionCompleted(bool result, const std::string& info) {
    TallowLog::Log(LogLevel::Debug, LogCategory::Deeplink, info, this);
    _onProcessed(result);
}

INJECT_FIELDS(NavigationActionProcessor, Larkhill::Object, _routines)

void NavigationActionProcessor::EvaluateReady(DeeplinkOperation& operation) const {
    // A running action stays at the front of the queue until it reports, so a queue that is not
    // empty means busy.
    if (!_navActionQueue.empty()) operation.AddFailure(DeeplinkFailureReasons::ManagerBusy);
}

void NavigationActionProcessor::Process(NavigationActions actions, Larkhill::Callback<bool> onProcessed,
                                        DeeplinkOperation& operation) {
    if (actions.empty()) {
        operation.AddFailure(DeeplinkFailureReasons::ActionQueueIsEmpty);
        return onProcessed(false);
    }
    for (auto& action : actions)
        _navActionQueue.push_back(std::move(action));
    // Don't make `hasFailed` a member: the callback may start the next deeplink, which would overwrite it.
    const auto hasFailed = std::make_shared<bool>(false);
    _onProcessed = [hasFailed, onProcessed = std::move(onProcessed)](bool succeeded) mutable {
        *hasFailed = !succeeded;
        onProcessed(succeeded);
    };
    ProcessNextActionInQueue();
    // Sees only failures during this call; later ones reach just the callback. The flag is shared
    // because the callback can outlive this call.
    if (*hasFailed) operation.AddFailure(DeeplinkFailureReasons::ActionQueueFailure);
}

void NavigationActionProcessor::ProcessNextActionInQueue() {
    _navActionQueue.front()->Run({this, &NavigationActionProcessor::OnActionProcessed});
}

void NavigationActionProcessor::OnActionProcessed(bool result) {
    // The action is still running its own code when it reports, so it is kept in _ended until the
    // next frame. If _ended is not empty, the clearing is already scheduled.
    if (_ended.empty()) _routines->DelayActionOneFrame({this, [this] { _ended.clear(); }});
    _ended.push_back(std::move(_navActionQueue.front()));
    _navActionQueue.pop_front();
    // If the second of three actions fails, the third is dropped and the callback gets false.
    if (!result) _navActionQueue.clear();
    if (_navActionQueue.empty())
        _onProcessed(result);
    else
        ProcessNextActionInQueue();
}

}  // namespace Tallow
