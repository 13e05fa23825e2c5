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

// Everything that screens show about an event.
struct FullEventInfo : EventInfo {
    bool HasSeenStartPopup = false;
    bool HasUnclaimedRewards = false;

    int32_t MaxProgress() const;  // the progress of the highest milestone, or 1 if there is none
    bool HasCompletedEvent() const { return Progress >= MaxProgress() && !HasUnclaimedRewards; }
};

// Keeps the running events up to date, and provides them to screens.
class EventController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static constexpr int EventPollFrequencyMinutes = 30;

    // Raised when the running events, the unclaimed rewards, or what this device has stored about an event
    // has changed.
    Larkhill::Event<> EventInfoUpdated;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Returns the first running event. Ignores the EventType.
    std::optional<FullEventInfo> FindEvent(EventType) const;
    // True if rewards of this event wait for the player, even if they are from an earlier instance of the
    // event.
    bool HasUnclaimedRewards(int32_t eventDefinitionId) const;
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
