#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

// Shows the build's information and its settings.
class BuildInfoDebugMenu final : public DebugManager {
    void SetUp() override;
};

// Shows the versions of the client, its data and its assets.
class VersionInfoDebugMenu final : public DebugManager {
    void SetUp() override;
};

// Shows the selected object, and what blocks the input.
class UIDebugMenu final : public DebugManager {
    void SetUp() override;
};

// Shows and sets the frame rate, and writes the reports of the timers.
class MetricsDebugManager final : public DebugManager {
    void SetUp() override;
};

// Debug commands that fetch the server's overrides of named values again, or mark the current overrides as
// outdated.
class ConfigDebugManager final : public DebugManager {
    void SetUp() override;
};

// Shows the version of the game data.
class GameDataDebugManager final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
