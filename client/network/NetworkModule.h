#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Calls, the session and the server's clock; installs the HttpModule. Others bind the error router, the
// files, IBackendAuthenticationProvider, IKestrelNetwork, and what PlayerStanding.h names.
class NetworkModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
