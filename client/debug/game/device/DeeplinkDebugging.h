#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/deeplinks/DeeplinkInitialization.h"

namespace Tallow {

// Also treats each new value of the named string "DebugDeeplinkLaunchURL" as a launch link, at the next
// change of the focus.
class DeeplinkWrapperEditor final : public DeeplinkNativeWrapper {
    void ConsumeLaunchURIFromNative(bool hasFocus) override;

    std::string _lastTriggeredUrl;
};

// Opens screens as a link within the game would.
class DeeplinkDebugMenu final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
