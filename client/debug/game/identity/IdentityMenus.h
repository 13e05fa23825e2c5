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

// Opens the help page for reports, and adds warnings like those of moderators.
class ToSReportingDebugMenu final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
