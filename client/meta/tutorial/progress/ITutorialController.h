#pragma once

#include <string>
#include <string_view>

#include "client/foundation/events/Action.h"

namespace Tallow {

// Who waits for the tutorials that he triggers. He is a Larkhill::Object, and may be gone before they end.
class ITutorialCallbacks {
  public:
    virtual void TutorialsComplete() = 0;  // once, at the end of the chain
    virtual void TutorialsNotTriggered() = 0;
    virtual void TutorialsTriggered() {}
};

// The game's door to the tutorial: starts lessons, tells when they are over, and records progress.
class ITutorialController {
  public:
    virtual void TriggerFtue(std::string_view triggerId, bool clearQueue,
                             ITutorialCallbacks* tutorialCallbacks = nullptr) = 0;
    virtual void ClearAllTriggerListeners() = 0;

    virtual void CompleteTutorial(const std::string& alias, Larkhill::Callback<> completeCallback) = 0;
    virtual void SetFlag(const std::string& flagAlias, bool flagValue,
                         Larkhill::Action<> completeCallback) = 0;

    // Meanwhile completions only go into the device's tags, and wait there to be sent.
    virtual void SetCacheAllRequestsEnabled(bool enabled) = 0;
    virtual void SendCachedRequests(Larkhill::Callback<> completeCallback) = 0;
};

}  // namespace Tallow
