#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/deeplinks/DeeplinkInitialization.h"

namespace Tallow {

// Lets a developer test launch links: when the game gains or loses the focus, it also follows the link in the
// named string "DebugDeeplinkLaunchURL", if that has changed.
class DeeplinkWrapperEditor final : public DeeplinkNativeWrapper {
    void ConsumeLaunchURIFromNative(bool hasFocus) override;

    std::string _lastTriggeredUrl;
};

// Opens screens as a link within the game would.
class DeeplinkDebugMenu final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
