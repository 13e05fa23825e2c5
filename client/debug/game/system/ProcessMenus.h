#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

// A debug command that reboots the client.
class LifeCycleDebugManager final : public DebugManager {
    void SetUp() override;
};

// Sets the log level, and runs the log's self-test.
class LoggingPrefsDebugManager final : public DebugManager {
    void SetUp() override;
};

// Puts the paths of all commands on the clipboard.
class CopyDebugPathsDebugMenu final : public DebugManager {
    void SetUp() override;
    static void CopyActions();
};

}  // namespace Tallow
