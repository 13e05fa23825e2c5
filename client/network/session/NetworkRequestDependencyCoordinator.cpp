#include "client/network/session/NetworkRequestDependencyCoordinator.h"

#include "client/network/session/IBackendAuthenticationProvider.h"
#include "client/network/session/PlayerSessionDataModel.h"
#include "client/network/session/PlayerSessionManager.h"

namespace Tallow {

INJECT_FIELDS(NetworkRequestDependencyCoordinator, Larkhill::Object, _session, _backend, _sessionManager)

void NetworkRequestDependencyCoordinator::PostConstruct() {
    Subscribe<&NetworkRequestDependencyCoordinator::OnSessionDataUpdated>(_session->OnSessionDataUpdated,
                                                                          this);
}

void NetworkRequestDependencyCoordinator::InvokeOnBackendAuthenticated(Larkhill::Callback<> action) {
    if (_backend->IsAvailable()) return action();
    if (_waitingForBackend.empty())
        Subscribe<&NetworkRequestDependencyCoordinator::OnBackendAuthenticated>(_backend->OnAuthenticated,
                                                                                this);
    _waitingForBackend.push_back(std::move(action));
}

void NetworkRequestDependencyCoordinator::OnBackendAuthenticated() {
    Unsubscribe<&NetworkRequestDependencyCoordinator::OnBackendAuthenticated>(_backend->OnAuthenticated,
                                                                              this);
    for (auto& action : std::exchange(_waitingForBackend, {}))
        action();
}

void NetworkRequestDependencyCoordinator::InvokeOnSessionAuthenticated(Larkhill::Callback<> action) {
    if (IsSessionAuthenticated()) return action();
    _waitingForSession.push_back(std::move(action));
}

void NetworkRequestDependencyCoordinator::OnSessionDataUpdated() {
    for (auto& action : std::exchange(_waitingForSession, {}))
        action();
}

bool NetworkRequestDependencyCoordinator::IsSessionAuthenticated() const { return _session->IsReady(); }

bool NetworkRequestDependencyCoordinator::ShouldDefer() const {
    using enum PlayerSessionManager::SessionState;
    const auto state = _sessionManager->State();
    if (state == Scheduled) return _sessionManager->HasExpired();
    return state == Initializing || state == Renewing || state == ExpiredInvalidated;
}

}  // namespace Tallow
