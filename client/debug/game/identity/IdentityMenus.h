#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

// Shows the current persona, and resets the accepted user agreement.
class SimpleIdentityDebugMenus final : public DebugManager {
    void SetUp() override;
};

// Shows the state of the SDK's identity service and of its messaging.
class KestrelKeystoneDebugMenus final : public DebugManager {
    void SetUp() override;
};

// Shows the result of the age gate.
class KestrelAgeGateDebugMenus final : public DebugManager {
    void SetUp() override;
};

// Debug commands that open the help page about reporting players, and add warnings to the player as if a
// moderator had given them.
class ToSReportingDebugMenu final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
