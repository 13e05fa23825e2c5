#pragma once

#include <string>
#include <string_view>

#include "client/foundation/events/Action.h"

namespace Tallow {

// Callbacks for code that triggers tutorials. The implementation must be a Larkhill::Object. It may be
// destroyed before the tutorials end.
class ITutorialCallbacks {
  public:
    virtual void TutorialsComplete() = 0;  // called once, at the end of the chain of tutorials
    virtual void TutorialsNotTriggered() = 0;
    virtual void TutorialsTriggered() {}
};

// The tutorial's interface for the rest of the game: starts tutorials, tells when they are over, and records
// progress.
class ITutorialController {
  public:
    virtual void TriggerFtue(std::string_view triggerId, bool clearQueue,
                             ITutorialCallbacks* tutorialCallbacks = nullptr) = 0;
    virtual void ClearAllTriggerListeners() = 0;

    virtual void CompleteTutorial(const std::string& alias, Larkhill::Callback<> completeCallback) = 0;
    virtual void SetFlag(const std::string& flagAlias, bool flagValue,
                         Larkhill::Action<> completeCallback) = 0;

    // While this is enabled, completed tutorials are only noted in the DeviceTagsCache. SendCachedRequests
    // then records them as completed.
    virtual void SetCacheAllRequestsEnabled(bool enabled) = 0;
    virtual void SendCachedRequests(Larkhill::Callback<> completeCallback) = 0;
};

}  // namespace Tallow
