#include "client/network/session/PlayerSessionManager.h"

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/session/LatestGameDataManifestHolder.h"
#include "client/network/session/PlayerSessionDataModel.h"
#include "client/network/session/SessionInitializeApi.h"

namespace Tallow {

INJECT_FIELDS(PlayerSessionManager, Larkhill::Object, _api, _session, _manifestHolder, _timerManager,
              _actionDelayer, _frames, _serverClock, _namedValues, _errorRouter)

void PlayerSessionManager::Initialize(Larkhill::Callback<> onInitialized) {
    _state = SessionState::Initializing;
    PlayerSessionDataUpdated();
    Subscribe<&PlayerSessionManager::ApplicationPaused>(_frames->OnApplicationPaused, this);
    Subscribe<&PlayerSessionManager::PlayerSessionDataUpdated>(_session->OnSessionDataUpdated, this);
    onInitialized();
}

// For half a second after a response of the server, uses the time of that response as the present. So a
// session that is valid when the response arrives does not expire while the response is handled.
bool PlayerSessionManager::HasExpired() const {
    const DateTime answered = _serverClock->ServerTimeAtLastServerCall();
    const DateTime now = _serverClock->Now();
    return _session->SessionExpiryDateTime() <=
           (now - answered < TimeSpan::FromMilliseconds(500) ? answered : now);
}

void PlayerSessionManager::PlayerSessionDataUpdated() {
    if (!_session->IsReady()) return;
    if (!HasExpired()) {
        _expiredAnswers = 0;
        return ScheduleSessionTimer();
    }
    // If the server sends an expired session, asks it again only after a pause.
    CancelSessionTimer();
    _state = SessionState::ExpiredInvalidated;
    _actionDelayer->DelayAction(
        [this, cancellations = _cancellations] {
            if (cancellations == _cancellations) TimerExpired();
        },
        CalculateRetryDelay(++_expiredAnswers));
}

void PlayerSessionManager::ApplicationPaused(bool isPaused) {
    if (std::exchange(_isPaused, isPaused) == isPaused) return;
    if (!_session->IsReady()) return;  // the next answer with a session will set the timer
    CancelSessionTimer();
    if (isPaused) return;
    if (HasExpired())
        TimerExpired();
    else
        ScheduleSessionTimer();
}

void PlayerSessionManager::ScheduleSessionTimer() {
    CancelSessionTimer();
    _sessionExpiryTimerRequest = _timerManager->AddNonDeferrableTimer(
        _session->SessionExpiryDateTime(), {this, [this] {
                                                // The timer may also fire because the clock was corrected,
                                                // which must not end the session.
                                                HasExpired() ? TimerExpired() : ScheduleSessionTimer();
                                            }});
    _state = SessionState::Scheduled;
    OnSessionTimerUpdated();
}

void PlayerSessionManager::CancelSessionTimer() {
    std::exchange(_sessionExpiryTimerRequest, {}).Cancel();
    ++_cancellations;
    _state = SessionState::NotInitialized;
}

void PlayerSessionManager::TimerExpired() {
    _state = SessionState::ExpiredInvalidated;
    OnSessionTimerExpired();
    if (_session->ReadyState() != SessionReadyState::Loading) RefreshSession();
}

void PlayerSessionManager::RefreshSession() {
    const ICombatPresence* combat = Larkhill::FindService<ICombatPresence>();
    if (combat && combat->IsInAnyCombat() && !_session->GetSessionToken().empty()) {
        _state = SessionState::Renewing;
        _api->RenewSessionToken({});
    } else {
        _state = SessionState::Initializing;
        _api->CreateSessionToken({this, &PlayerSessionManager::CheckConfigChangeOnSessionInitialized});
    }
}

void PlayerSessionManager::CheckConfigChangeOnSessionInitialized() {
    if (!_manifestHolder->IsGameDataOutOfDate() ||
        _namedValues->IsDisabled(NamedThrottles::RestartOnGameDataChanged))
        return;
    CancelSessionTimer();
    _errorRouter->OnError(
        TallowError::Builder(ClientErrorCode::GameDataVersionOutOfDate, "Game data version is out of date!")
            .SetFlag(TallowErrorFlags::DontSendToCrashReport));
}

void EngineEditorPlayerSessionManager::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&EngineEditorPlayerSessionManager::ApplicationFocused>(_frames->OnApplicationFocused, this);
    PlayerSessionManager::Initialize(std::move(onInitialized));
}

}  // namespace Tallow
