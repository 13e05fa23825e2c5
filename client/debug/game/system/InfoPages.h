#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

// What this build is, and its settings.
class BuildInfoDebugMenu final : public DebugManager {
    void SetUp() override;
};

// The versions of the client and of all that it has fetched.
class VersionInfoDebugMenu final : public DebugManager {
    void SetUp() override;
};

// What is selected, and who blocks the input.
class UIDebugMenu final : public DebugManager {
    void SetUp() override;
};

// The frame rate, and the reports of the timers.
class MetricsDebugManager final : public DebugManager {
    void SetUp() override;
};

// Fetches the server's overrides again, or makes those in use look old.
class ConfigDebugManager final : public DebugManager {
    void SetUp() override;
};

// The version of the game data.
class GameDataDebugManager final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
