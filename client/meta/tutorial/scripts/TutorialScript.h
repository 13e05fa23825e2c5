#pragma once

#include <vector>

#include "client/foundation/events/Event.h"
#include "client/meta/tutorial/actions/TutorialAction.h"
#include "client/meta/tutorial/conditions/ITutorialCondition.h"
#include "client/meta/tutorial/scripts/TutorialEventArgs.h"

namespace Tallow {

// Everything that defines a script: its conditions, its actions, and the triggers that start it.
struct TutorialScriptContent {
    using ConditionList = std::vector<TutorialConditionPointer>;
    using ActionList = std::vector<TutorialActionPointer>;

    std::string Id;  // the tutorial's alias
    int32_t TelemetryStep = -1;
    TutorialScriptFlags Flags{};
    std::string Autoflag;  // if not empty, the script no longer runs once it was completed
    std::vector<std::string> Triggers, AbortEvents;
    ConditionList Conditions, ReentryConditions, SkipConditions;
    ActionList ReentryActions, Actions, SkipActions, PostActions, AbortActions;
    float Timer = -1;  // 0 or more: the script only waits for this many seconds, without other actions
    bool HasRestartableTimer = false;
};

// A tutorial. Activate starts it. It runs the actions of its sections one at a time, and then stays complete
// until Reset.
class TutorialScript final {
  public:
    Larkhill::Event<const TutorialScript&> OnEnterMainSection, OnExitMainSection;

    TutorialScript(TutorialScriptContent content, TutorialServices& services);

    const std::string& Id() const { return _content.Id; }
    int32_t TelemetryStep() const { return _content.TelemetryStep; }
    TutorialScriptFlags Flags() const { return _content.Flags; }
    bool IsFlagSet(TutorialScriptFlags flag) const { return HasAny(Flags(), flag); }
    bool IsTimerTutorial() const { return _content.Timer >= 0; }
    bool HasRestartableTimer() const { return IsTimerTutorial() && _content.HasRestartableTimer; }

    bool ShouldTrigger(std::string_view triggerId) const;
    bool ShouldReenter() const;
    bool AllConditionsAreTrue() const;
    bool ShouldOnlyActivateOneTime() const;

    bool IsActive() const { return _state != State::Inactive && _state != State::Complete; }
    bool IsComplete() const { return _state == State::Complete; }
    bool IsAborted() const { return _aborted; }

    void Activate(bool reentry);
    void Update();
    void HandleTutorialEvent(std::string_view eventId);
    void RestartTimer();
    // Exits the current action, and enters the first abort action, or the next one if the script is already
    // aborting. That action is evaluated in the next Update.
    void Abort();
    void Kill();  // exits the current action; call Reset after this
    void Reset();

  private:
    enum class State { Inactive, Reentry, Main, Post, Aborting, Complete };

    void MakeTimer();
    const TutorialScriptContent::ActionList* ActionsOf(State section) const;
    TutorialAction* CurrentAction() const;
    State FirstWithActions(State section) const;
    void ChangeState(State next);
    void NextAction();
    void PassCompleteActions();

    TutorialScriptContent _content;
    TutorialServices& _services;
    State _state = State::Inactive;
    size_t _activeStep = 0;
    bool _isSkipped = false;
    bool _aborted = false;
};

}  // namespace Tallow
