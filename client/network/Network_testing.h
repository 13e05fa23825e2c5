#pragma once

#include <memory>
#include "client/diagnostics/errors/ErrorRouter_testing.h"
#include "client/foundation/timers/IBattleState.h"
#include "client/network/connectivity/IKestrelNetwork.h"
#include "client/network/http/Http_testing.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "client/persistence/files/Persistence_testing.h"
#include "engine/core/DeviceClock.h"
#include "sdk/backend/auth/Auth.h"
#include "server/LocalServer.h"

namespace Tallow {

// Signs in with the backend's stand-in, and has no timer that keeps the token fresh.
class TestSignIn final : public Larkhill::Object, public IBackendAuthenticationProvider {
  public:
    bool IsAvailable() const override { return !_idToken.empty(); }
    const std::string& UserId() const override { return Backend::Auth::Default().DeviceUserId(); }
    const std::string& IdToken() const override { return _idToken; }
    DateTime IdTokenExpiry() const override { return _expiry; }
    void SignInAnonymously(Larkhill::Callback<> authenticated) override;
    void Refresh(Larkhill::Callback<> refreshed) override;

  private:
    std::string _idToken;
    DateTime _expiry;
};

// Replaces the SDK's information about the device's network. The test sets the status.
class FakeKestrelNetwork final : public Larkhill::Object, public IKestrelNetwork {
  public:
    NetworkStatus GetNetworkStatus() const override { return status; }
    bool IsWifi() const override { return true; }
    void ForceRedetectNetworkStatus() override { OnNetworkStatusChanged(status); }

    NetworkStatus status = NetworkStatus::StatusOk;
};

// Tells the timers whether there is a battle. Deferrable timers wait until the battle ends.
class FakeBattleState final : public Larkhill::Object, public IBattleState {
  public:
    bool IsInBattle() const override { return isInBattle; }

    bool isInBattle = false;
};

// Runs the real network services against the real local server, on the virtual clock. An error that reaches
// the router fails the test, unless the test removes it from `router.errors`.
class NetworkTest : public PersistenceTest {
  protected:
    explicit NetworkTest(GameServer::ServerContent content = {});
    ~NetworkTest() override;

    void RestartServer();  // on another port, with the same files
    // Starts the client's services and their timers. A second call is a soft reboot.
    void StartClient(const Larkhill::TestModule::Configuration& configure = {});
    void OpenSession();  // signs in, opens the session and starts the session's manager
    void Run(IInitializable& step);

    Engine::VirtualClock clock;
    RecordingErrorRouter router;
    FakeKestrelNetwork deviceNetwork;
    FakeBattleState battleState;
    std::unique_ptr<GameServer::LocalServer> server;

  private:
    GameServer::ServerContent _content;
    std::unique_ptr<Backend::Auth> _auth;
};

}  // namespace Tallow
