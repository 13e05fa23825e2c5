#pragma once

#include <vector>

#include "client/foundation/events/Event.h"
#include "client/meta/tutorial/actions/TutorialAction.h"
#include "client/meta/tutorial/conditions/ITutorialCondition.h"
#include "client/meta/tutorial/scripts/TutorialEventArgs.h"

namespace Tallow {

// All that a script is made of.
struct TutorialScriptContent {
    using ConditionList = std::vector<TutorialConditionPointer>;
    using ActionList = std::vector<TutorialActionPointer>;

    std::string Id;  // the tutorial's alias
    int32_t TelemetryStep = -1;
    TutorialScriptFlags Flags{};
    std::string Autoflag;  // any makes it a script for one time
    std::vector<std::string> Triggers, AbortEvents;
    ConditionList Conditions, ReentryConditions, SkipConditions;
    ActionList ReentryActions, Actions, SkipActions, PostActions, AbortActions;
    float Timer = -1;  // from 0 on, the script does nothing but wait so many seconds
    bool HasRestartableTimer = false;
};

// One tutorial. Once it is activated it runs one action at a time through its sections, and then stands
// complete until it is reset.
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
    void Abort();  // its first abort action is entered now, and asked in the next Update
    void Kill();   // to be followed by Reset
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
