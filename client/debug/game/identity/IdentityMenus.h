#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

// Who is signed in, and the agreement that they have accepted.
class SimpleIdentityDebugMenus final : public DebugManager {
    void SetUp() override;
};

// What the SDK's identity service and its messaging say.
class KestrelKeystoneDebugMenus final : public DebugManager {
    void SetUp() override;
};

// What the age gate has found.
class KestrelAgeGateDebugMenus final : public DebugManager {
    void SetUp() override;
};

// The page for reports, and warnings as the moderators would give them.
class ToSReportingDebugMenu final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
