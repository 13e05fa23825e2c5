#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

// Reboots the client.
class LifeCycleDebugManager final : public DebugManager {
    void SetUp() override;
};

// The level of the log, and its self-test.
class LoggingPrefsDebugManager final : public DebugManager {
    void SetUp() override;
};

// Puts the paths of all commands on the clipboard.
class CopyDebugPathsDebugMenu final : public DebugManager {
    void SetUp() override;
    static void CopyActions();
};

}  // namespace Tallow
