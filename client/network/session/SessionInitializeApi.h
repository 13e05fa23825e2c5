#pragma once

#include "client/network/calls/BaseServerApi.h"

namespace grovenova {
class GameApiResponse;
}

namespace Tallow {

class IBackendAuthenticationProvider;
class LatestGameDataManifestHolder;

// Opens and renews the session, with one call at a time: it is a fatal error to start another call meanwhile.
// The callback is called once the answer has been applied. After a failure the session stays Loading, so that
// the player can retry.
class SessionInitializeApi final : public BaseServerApi {
    INJECTABLE();

  public:
    void CreateSessionToken(Larkhill::Action<> onSessionInitialized);
    void RenewSessionToken(Larkhill::Action<> onSessionRenewed);

  private:
    bool BeginLoading();
    void OpenWithFreshIdToken(const Larkhill::Action<>& onDone, int attempt = 1);
    void Open(const Larkhill::Action<>& onDone, int attempt);
    bool IsTooOld(DateTime idTokenExpiry) const;
    template <class Call>
    void Start(std::string_view endpoint, const typename Call::Request& request,
               const Larkhill::Action<>& onDone, GameServerCallBase::OnFail onFail);
    void HandleResponse(const grovenova::GameApiResponse& response);

    PlayerSessionDataModel* _session = nullptr;
    LatestGameDataManifestHolder* _manifestHolder = nullptr;
    NetworkRequestDependencyCoordinator* _dependencies = nullptr;
    const IServerClock* _serverClock = nullptr;
    Larkhill::Provider<IBackendAuthenticationProvider> _backend;
};

}  // namespace Tallow
