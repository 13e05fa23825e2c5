#include "client/network/session/SessionInitializeApi.h"

#include "ApiError.proto.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/http/IPlayerLanguage.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "client/network/session/LatestGameDataManifestHolder.h"
#include "client/network/session/NetworkRequestDependencyCoordinator.h"
#include "client/network/session/PlayerSessionDataModel.h"
#include "GameApiResponse.proto.h"
#include "gamestate/GameState.proto.h"
#include "gamestate/session/SessionState.proto.h"
#include "notification/Notification.proto.h"
#include "notification/session/SessionNotification.proto.h"
#include "SessionApi.proto.h"
#include "shared/dto/EmptyBody.proto.h"

namespace Tallow {

namespace {

template <class TRequest, GameServerCallFlags credentials>
class SessionServerCall final : public GameServerCall<TRequest, grovenova::GameApiResponse> {
    GameServerCallFlags Flags() const override {
        return credentials | GameServerCallFlags::RequiresGDPRHeaders;
    }
    bool ShouldDeferCall(int32_t) const override { return false; }  // or else the call would wait for itself
};
using SessionInitializeServerCall =
    SessionServerCall<grovenova::SessionInitRequest, GameServerCallFlags::RequiresAuthentication>;
using SessionRenewServerCall = SessionServerCall<EmptyBody, GameServerCallFlags::RequiresSessionToken>;

}  // namespace

INJECT_FIELDS(SessionInitializeApi, BaseServerApi, _session, _manifestHolder, _dependencies, _serverClock,
              _backend)

void SessionInitializeApi::CreateSessionToken(Larkhill::Action<> onSessionInitialized) {
    if (!BeginLoading()) return;
    _dependencies->InvokeOnBackendAuthenticated(
        [this, onSessionInitialized] { OpenWithFreshIdToken(onSessionInitialized); });
}

void SessionInitializeApi::RenewSessionToken(Larkhill::Action<> onSessionRenewed) {
    if (!BeginLoading()) return;
    // If the server no longer knows the session, opens a new one, so that the player does not lose the battle
    // in which this happens.
    const auto onFail = [this, onSessionRenewed](const TallowError& error) {
        if (error.IsCode(grovenova::SessionExpired))
            OpenWithFreshIdToken(onSessionRenewed);
        else
            OnFail(error);
    };
    _backend->Refresh([this, onSessionRenewed, onFail] {
        Start<SessionRenewServerCall>(NamedStrings::SessionRenewUrl, {}, onSessionRenewed, onFail);
    });
}

bool SessionInitializeApi::BeginLoading() {
    if (_session->ReadyState() == SessionReadyState::Loading) {
        OnFail(
            TallowError::Builder(ClientErrorCode::NetworkBusy, "Already fetching session token, ignoring"));
        return false;
    }
    _session->SetReadyState(SessionReadyState::Loading);
    return true;
}

bool SessionInitializeApi::IsTooOld(DateTime idTokenExpiry) const {
    constexpr TimeSpan kTimeToArrive = TimeSpan::FromMinutes(1);
    return idTokenExpiry <= _serverClock->Now() + kTimeToArrive;
}

// Opens the session, but first renews the id token if it has expired. The token expires during an hour in the
// background, because the timer that normally renews it does not fire then.
void SessionInitializeApi::OpenWithFreshIdToken(const Larkhill::Action<>& onDone, int attempt) {
    if (!IsTooOld(_backend->IdTokenExpiry())) return Open(onDone, attempt);
    _backend->Refresh([this, onDone, attempt] { Open(onDone, attempt); });
}

// The id token may expire before the server gets it: while the machine sleeps, or while the player is offered
// a retry. Then the token is renewed, and the call is sent again.
void SessionInitializeApi::Open(const Larkhill::Action<>& onDone, int attempt) {
    constexpr int kMostAttempts = 3;
    const auto onFail = [this, onDone, attempt,
                         expiry = _backend->IdTokenExpiry()](const TallowError& error) {
        if (error.IsCode(grovenova::BadCredentials) && IsTooOld(expiry) && attempt < kMostAttempts)
            OpenWithFreshIdToken(onDone, attempt + 1);
        else
            OnFail(error);
    };
    grovenova::SessionInitRequest request;
    request.MutableBackend()->set_idtoken(_backend->IdToken());
    Start<SessionInitializeServerCall>(NamedStrings::SessionInitializeUrl, request, onDone, onFail);
}

template <class Call>
void SessionInitializeApi::Start(std::string_view endpoint, const typename Call::Request& request,
                                 const Larkhill::Action<>& onDone, GameServerCallBase::OnFail onFail) {
    const auto onSuccess = [this, onDone](const typename Call::Response& response) {
        if (response) HandleResponse(*response);
        onDone();
    };
    const auto call = GameServerCallFactory::Instance<Call>(UriFor(endpoint));
    // The server chooses the language of the game data by this header.
    if (const auto* language = Larkhill::FindService<IPlayerLanguage>())
        call->AddHeaders({{"Accept-Language", language->CurrentLocale()}});
    call->Start(request, onSuccess, std::move(onFail), HttpMethod::Post,
                GameServerRetryPersistenceStrategy::DoNotPersist);
}

void SessionInitializeApi::HandleResponse(const grovenova::GameApiResponse& response) {
    SessionNews news;
    const grovenova::GameState& state = response.GameState();
    if (state.HasSessionState())
        news.Expiry =
            TimeConversion::FromTimestampToDateTime(state.SessionState().ExpiryTimestampEpochSecond());
    if (state.HasGameStateManifest()) _manifestHolder->HandleSessionGameState(state.GameStateManifest());

    for (const grovenova::Notification& notification : response.Notifications()) {
        if (!notification.Session().HasSessionUpdated()) continue;
        const auto& updated = notification.Session().SessionUpdated();
        news = {TimeConversion::FromTimestampToDateTime(updated.SessionExpiryTimestampEpochSecond()),
                updated.SessionToken()};
    }
    _session->Apply(news);
}

}  // namespace Tallow
