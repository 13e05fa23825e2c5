#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the calls to the game server, the session and the server's clock, and installs the HttpModule. Other
// modules must bind the error router, the file services, IBackendAuthenticationProvider and IKestrelNetwork.
// The interfaces of PlayerStanding.h are optional.
class NetworkModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
