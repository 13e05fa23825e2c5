#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/timers/ITimerManager.h"

namespace Tallow {

class ActionDelayer;
class IErrorRouter;
class IFrameEventNotifierSystem;
class INamedValueService;
class IServerClock;
class LatestGameDataManifestHolder;
class PlayerSessionDataModel;
class SessionInitializeApi;

// Keeps the session alive once the boot has opened it. Opens a new session before the old one expires. If the
// game is in the background by then, opens it when the game returns. During a battle, it renews the old
// session instead, if possible, so that new game data cannot end the battle.
class PlayerSessionManager : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    enum class SessionState {
        NotInitialized,
        Initializing,
        Renewing,
        ExpiredInvalidated,
        Scheduling,
        Scheduled
    };

    Larkhill::Event<> OnSessionTimerExpired;
    Larkhill::Event<> OnSessionTimerUpdated;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    SessionState State() const { return _state; }
    // Asks the server's clock instead of the session's timer, because the timer fires one frame late after
    // the device has slept.
    bool HasExpired() const;

  protected:
    void ApplicationPaused(bool isPaused);

    IFrameEventNotifierSystem* _frames = nullptr;

  private:
    void PlayerSessionDataUpdated();
    void ScheduleSessionTimer();
    void CancelSessionTimer();
    void TimerExpired();
    void RefreshSession();
    void CheckConfigChangeOnSessionInitialized();

    SessionInitializeApi* _api = nullptr;
    PlayerSessionDataModel* _session = nullptr;
    const LatestGameDataManifestHolder* _manifestHolder = nullptr;
    ITimerManager* _timerManager = nullptr;
    ActionDelayer* _actionDelayer = nullptr;
    const IServerClock* _serverClock = nullptr;
    const INamedValueService* _namedValues = nullptr;
    Larkhill::Provider<IErrorRouter> _errorRouter;

    SessionState _state = SessionState::NotInitialized;
    TimerRequest _sessionExpiryTimerRequest;
    // Counts the calls of CancelSessionTimer. A delayed action does nothing if the count has changed since
    // the action was delayed.
    uint32_t _cancellations = 0;
    int32_t _expiredAnswers = 0;  // how many answers in a row had an expired session
    bool _isPaused = false;
};

// For an editor, which never reports a pause: the game counts as paused while the editor lacks the focus.
class EngineEditorPlayerSessionManager final : public PlayerSessionManager {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void ApplicationFocused(bool isFocused) { ApplicationPaused(!isFocused); }
};

}  // namespace Tallow
