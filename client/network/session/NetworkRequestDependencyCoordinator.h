#pragma once

#include <vector>
#include "client/foundation/events/Callback.h"

namespace Tallow {

class IBackendAuthenticationProvider;
class PlayerSessionDataModel;
class PlayerSessionManager;

// Holds requests back until the sign-in or the session is there.
class NetworkRequestDependencyCoordinator final : public Larkhill::Object {
    INJECTABLE();

  public:
    // At once if it is there.
    void InvokeOnBackendAuthenticated(Larkhill::Callback<> action);
    void InvokeOnSessionAuthenticated(Larkhill::Callback<> action);
    bool IsSessionAuthenticated() const;

    // Whether a new session is on its way, for which a call that was refused may wait.
    bool ShouldDefer() const;

  private:
    void PostConstruct() override;
    void OnBackendAuthenticated();
    void OnSessionDataUpdated();

    PlayerSessionDataModel* _session = nullptr;
    Larkhill::Provider<IBackendAuthenticationProvider> _backend;
    Larkhill::Provider<PlayerSessionManager> _sessionManager;
    std::vector<Larkhill::Callback<>> _waitingForBackend;
    std::vector<Larkhill::Callback<>> _waitingForSession;
};

}  // namespace Tallow
