#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/timers/ITimerManager.h"
#include "client/meta/liveops/events/EventDataSource.h"
#include "client/meta/liveops/rewards/UnclaimedRewardsDataSource.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

class EventApi;
class EventProgressPersister;
class MutableTimeProvider;

enum class EventType { Sunflower };

// All that a screen shows of an event.
struct FullEventInfo : EventInfo {
    bool HasSeenStartPopup = false;
    bool HasUnclaimedRewards = false;

    int32_t MaxProgress() const;  // its last milestone, and at least 1
    bool HasCompletedEvent() const { return Progress >= MaxProgress() && !HasUnclaimedRewards; }
};

// Keeps the running events fresh, and answers the screens' questions about them.
class EventController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static constexpr int EventPollFrequencyMinutes = 30;

    Larkhill::Event<> EventInfoUpdated;  // the events, the client's record or the rewards have changed

    void Initialize(Larkhill::Callback<> onInitialized) override;

    std::optional<FullEventInfo> FindEvent(EventType, size_t place = 0) const;  // among those that run
    bool HasUnclaimedRewards(int32_t eventDefinitionId) const;                  // also of its earlier windows
    bool HasEventRewards() const { return !GetEventRewards().empty(); }
    const std::vector<RewardMomentInfo>& GetEventRewards() const {
        return _unclaimedRewards->EventRewardMoments();
    }

  private:
    void HandleEventsUpdated();
    void HandleThrottlesChanged(const NamedValueMap<ThrottleStatus>& updated);
    void RaiseUpdated() { EventInfoUpdated(); }
    void RefreshActiveEvents();
    void UpdateEventPersistence();
    void UpdateEventFetchTimerCall();

    EventApi* _eventApi = nullptr;
    EventDataSource* _eventDataSource = nullptr;
    EventProgressPersister* _persister = nullptr;
    ITimerManager* _timerManager = nullptr;
    const MutableTimeProvider* _time = nullptr;
    INamedValueService* _namedValues = nullptr;
    UnclaimedRewardsDataSource* _unclaimedRewards = nullptr;

    TimerRequest _updateEventsTimer;
};

// The step of the boot that starts the events.
class EventInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    EventController* _eventController = nullptr;
};

}  // namespace Tallow
