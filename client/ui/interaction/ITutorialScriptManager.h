#pragma once

#include <string_view>

#include "client/ui/core/Listeners.h"

namespace Tallow {

// Runs the tutorial's scripts: one at a time, and timers beside it. Who can do without a tutorial looks it up
// with FindService when he needs it.
class ITutorialScriptManager {
  public:
    OrderedListeners<> OnAllActiveTutorialsComplete;  // a chain of scripts has ended
    OrderedListeners<> OnActiveStatusChanged;         // after that and after a kill; never at a start

    // Whether there are scripts to run. While one runs, the trigger waits for its end.
    virtual bool Trigger(std::string_view triggerId, bool clearQueue) = 0;
    virtual void NotifyNavigationStartToCancelTimers() = 0;
    virtual void HandleTutorialEvent(std::string_view eventId) = 0;

    virtual void Enable(bool enable) = 0;  // the throttle "TutorialsEnabled" has the last word
    virtual bool TutorialsEnabled() const = 0;
    virtual void KillActiveTutorial() = 0;
    virtual bool HandleBackButton() = 0;  // true while a lesson runs
    virtual bool HasActiveTutorial() const = 0;
    virtual bool IsActive() const = 0;  // a lesson runs, or a timer
};

void NotifyTutorial(std::string_view eventId);

}  // namespace Tallow
