/*
 * Runs one tutorial as a state machine over sections of actions. Activate picks the first section
 * and enters its first action, Update evaluates the current action, and NextAction moves through
 * steps and sections until Complete. Abort leaves this path for the abort actions. _state and
 * _activeStep together name the current action. A completed script needs Reset before Activate can
 * start it again.
 */
#include "client/meta/tutorial/scripts/TutorialScript.h"

#include <algorithm>

#include "client/meta/tutorial/actions/WaitActions.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "client/meta/tutorial/TutorialServices.h"

namespace Tallow {
namespace {

// An empty list counts as true. That is why Activate tests separately whether there are any skip
// conditions.
bool AllHold(const TutorialScriptContent::ConditionList& conditions) {
    return std::ranges::all_of(conditions, [](const auto& condition) { return condition->CheckCondition(); });
}

bool Names(const std::vector<std::string>& ids, std::string_view id) {
    return std::ranges::find(ids, id) != ids.end();
}

}  // namespace

// If the static data knows a script that is no timer, a server call is added as its last main
// action, ahead of the post actions. The skip actions do not get this call.
TutorialScript::TutorialScript(TutorialScriptContent content, TutorialServices& services)
    : _content(std::move(content)), _services(services) {
    if (IsTimerTutorial())
        MakeTimer();
    else if (services.StaticData->TryGetTutorialStaticData(Id()))
        _content.Actions.push_back(
            std::make_unique<TutorialActionCompleteTutorialServerCall>(services, Id()));
}

// Leaves one wait as the whole script. It goes into both main lists, so skip conditions change
// nothing. Without abort actions, an abort completes the timer at once.
void TutorialScript::MakeTimer() {
    _content.ReentryActions.clear();
    _content.PostActions.clear();
    _content.AbortActions.clear();
    for (auto* main : {&_content.Actions, &_content.SkipActions}) {
        main->clear();
        main->push_back(std::make_unique<TutorialActionWait>(_services, _content.Timer, false));
    }
    _content.Flags = _content.Flags | TutorialScriptFlags::NoReentry;
}

bool TutorialScript::ShouldTrigger(std::string_view triggerId) const {
    return !IsActive() && Names(_content.Triggers, triggerId) && AllConditionsAreTrue();
}

bool TutorialScript::ShouldReenter() const {
    return !IsActive() && !IsFlagSet(TutorialScriptFlags::NoReentry) && AllHold(_content.ReentryConditions);
}

bool TutorialScript::AllConditionsAreTrue() const {
    if (ShouldOnlyActivateOneTime() && _services.State->IsTutorialComplete(Id())) return false;
    return AllHold(_content.Conditions);
}

bool TutorialScript::ShouldOnlyActivateOneTime() const {
    return !_content.Autoflag.empty() || IsFlagSet(TutorialScriptFlags::OneTime);
}

void TutorialScript::Activate(bool reentry) {
    if (_state != State::Inactive) return;
    // Must be set before FirstWithActions, which looks at either the skip actions or the main
    // actions depending on it.
    _isSkipped = !_content.SkipConditions.empty() && AllHold(_content.SkipConditions);
    ChangeState(FirstWithActions(reentry ? State::Reentry : State::Main));
    if (TutorialAction* action = CurrentAction()) action->Enter();
    PassCompleteActions();
}

void TutorialScript::Update() {
    if (TutorialAction* action = CurrentAction()) action->Evaluate();
    PassCompleteActions();
}

void TutorialScript::HandleTutorialEvent(std::string_view eventId) {
    if (!IsActive()) return;
    CurrentAction()->HandleTutorialEvent(eventId);
    if (Names(_content.AbortEvents, eventId)) Abort();
}

void TutorialScript::RestartTimer() {
    if (HasRestartableTimer() && IsActive()) CurrentAction()->Reset();
}

void TutorialScript::Abort() {
    _aborted = true;
    NextAction();
}

void TutorialScript::Kill() {
    if (TutorialAction* action = CurrentAction()) action->Kill();
}

// Sets the state directly, so OnExitMainSection is not raised even if the script stops in its main
// section.
void TutorialScript::Reset() {
    _state = State::Inactive;
    _aborted = false;
    for (const auto* actions : {&_content.ReentryActions, &_content.Actions, &_content.PostActions,
                                &_content.AbortActions, &_content.SkipActions})
        for (const TutorialActionPointer& action : *actions)
            action->Reset();
}

const TutorialScriptContent::ActionList* TutorialScript::ActionsOf(State section) const {
    switch (section) {
        case State::Reentry:
            return &_content.ReentryActions;
        case State::Main:
            return _isSkipped ? &_content.SkipActions : &_content.Actions;
        case State::Post:
            return &_content.PostActions;
        case State::Aborting:
            return &_content.AbortActions;
        default:
            return nullptr;
    }
}

// The index is valid because only sections with actions are entered, and NextAction checks the
// size before it advances.
TutorialAction* TutorialScript::CurrentAction() const {
    const auto* actions = ActionsOf(_state);
    return actions ? (*actions)[_activeStep].get() : nullptr;
}

// Returns the first section with actions, beginning at `section`. The order is Reentry, Main, Post.
TutorialScript::State TutorialScript::FirstWithActions(State section) const {
    // Relies on the order of the enum. After Post, NextAction asks for Aborting, and after
    // Aborting for Complete. Both lie beyond these three sections, so the result is Complete.
    for (State each : {State::Reentry, State::Main, State::Post})
        if (each >= section && !ActionsOf(each)->empty()) return each;
    return State::Complete;
}

void TutorialScript::ChangeState(State next) {
    // Raised while _state is still Main. The enter event below comes only after the new state and
    // step are set.
    if (_state == State::Main) OnExitMainSection(*this);
    _state = next;
    _activeStep = 0;
    if (_state == State::Main) OnEnterMainSection(*this);
}

void TutorialScript::NextAction() {
    if (TutorialAction* action = CurrentAction()) action->Exit();
    // An abort goes before the remaining steps, but inside the abort section the steps advance as
    // usual. In a section of three actions, step 2 is the last, since 2 + 1 < 3 is false.
    if (_aborted && _state != State::Aborting)
        ChangeState(_content.AbortActions.empty() ? State::Complete : State::Aborting);
    else if (IsActive() && _activeStep + 1 < ActionsOf(_state)->size())
        ++_activeStep;
    else if (IsActive())
        ChangeState(FirstWithActions(static_cast<State>(static_cast<int>(_state) + 1)));
    if (TutorialAction* action = CurrentAction()) action->Enter();
}

// Goes on to the next action until it reaches one that is not complete. Looks up the current action anew each
// time, because entering an action may raise an event that aborts the script.
void TutorialScript::PassCompleteActions() {
    while (IsActive() && CurrentAction()->IsComplete())
        NextAction();
}

}  // namespace Tallow
