#pragma once

#include <vector>
#include "client/foundation/events/Callback.h"

namespace Tallow {

class IBackendAuthenticationProvider;
class PlayerSessionDataModel;
class PlayerSessionManager;

// Holds each request back until what it needs is there: a signed-in player, or an open session.
class NetworkRequestDependencyCoordinator final : public Larkhill::Object {
    INJECTABLE();

  public:
    // These two functions call the action as soon as the player is signed in, or the session is open. If that
    // is already so, they call it at once.
    void InvokeOnBackendAuthenticated(Larkhill::Callback<> action);
    void InvokeOnSessionAuthenticated(Larkhill::Callback<> action);
    bool IsSessionAuthenticated() const;

    // True if a call that the server has refused should wait, because a new session is being opened.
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
