#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

class INetworkStatsProvider;
class NetworkConnectivityMonitor;

// Fakes the type and the availability of the network connection.
class NetworkConnectivityDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;

    NetworkConnectivityMonitor* _monitor = nullptr;
};

// Shows the numbers of requests and bytes since the boot.
class NetworkStatsDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    std::string GenerateDiagnosticsMessage() const;

    const INetworkStatsProvider* _networkStats = nullptr;
    bool _shouldFormatBytes = false;
};

// Calls the server's simplest endpoint, to test the connection.
class TestApi final : public BaseServerApi {
  public:
    void Test(Larkhill::Action<const std::string&> onAnswer);
};

// A debug command that sends the request of TestApi, to test the connection to the game server.
class GameServiceDebugManager final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
