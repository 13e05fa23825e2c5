#pragma once

#include <string_view>

namespace Tallow {

// What the screens tell the tutorial and ask of it. They look it up when they need it, and do without where
// none is bound.
class ITutorialScriptManager {
  public:
    virtual bool Trigger(std::string_view triggerId, bool clearQueue) = 0;
    virtual void HandleTutorialEvent(std::string_view eventId) = 0;
    virtual void NotifyNavigationStartToCancelTimers() = 0;
    virtual bool HandleBackButton() = 0;  // true while a lesson runs
};

void NotifyTutorial(std::string_view eventId);

}  // namespace Tallow
