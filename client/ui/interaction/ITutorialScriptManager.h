#pragma once

#include <string_view>

#include "client/ui/core/Listeners.h"

namespace Tallow {

// Runs the tutorial's scripts, one at a time, and its timers beside them. Code that also works without a
// tutorial doesn't have this service injected, but calls FindService when it needs it.
class ITutorialScriptManager {
  public:
    OrderedListeners<> OnAllActiveTutorialsComplete;  // raised when a chain of scripts has ended
    // Raised when a chain of scripts has ended or was killed, but not when a script starts.
    OrderedListeners<> OnActiveStatusChanged;

    // Starts the scripts for this trigger, and returns whether there are any. If a script is running, the
    // trigger is queued until that script ends, and the returned value has no meaning.
    virtual bool Trigger(std::string_view triggerId, bool clearQueue) = 0;
    virtual void NotifyNavigationStartToCancelTimers() = 0;
    virtual void HandleTutorialEvent(std::string_view eventId) = 0;

    virtual void Enable(bool enable) = 0;  // enables only if the throttle "TutorialsEnabled" is on
    virtual bool TutorialsEnabled() const = 0;
    virtual void KillActiveTutorial() = 0;
    virtual bool HandleBackButton() = 0;  // true: the tutorial keeps the key from the screens
    virtual bool HasActiveTutorial() const = 0;
    virtual bool IsActive() const = 0;  // unlike HasActiveTutorial, also true while only a timer is running
};

void NotifyTutorial(std::string_view eventId);

}  // namespace Tallow
