#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/deeplinks/DeeplinkInitialization.h"

namespace Tallow {

// Lets a developer test launch links. Whenever the game gains or loses the focus, this class checks the named
// string "DebugDeeplinkLaunchURL". If the string has changed, the game follows the link in it.
class DeeplinkWrapperEditor final : public DeeplinkNativeWrapper {
    void ConsumeLaunchURIFromNative(bool hasFocus) override;

    std::string _lastTriggeredUrl;
};

// Opens screens as a link within the game would.
class DeeplinkDebugMenu final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
