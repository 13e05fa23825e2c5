#pragma once

#include <string>
#include <vector>

#include "client/meta/liveops/eventscreens/EventPopupManager.h"
#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class EventDataSource;
class EventProgressPersister;

// The base of the two InterstitialMoments that show a popup about an event. ShouldTrigger chooses the event,
// and Execute shows its popup.
class EventPopupMoment : public InterstitialMoment {
    INJECTABLE();

  protected:
    using InterstitialMoment::InterstitialMoment;

    // Returns the ids of the events whose end popup the player has yet to see, the oldest first. Leaves out
    // events whose start popup the player has never seen.
    std::vector<std::string> EndedEvents() const;

    EventProgressPersister* _persister = nullptr;
    const EventDataSource* _eventDataSource = nullptr;
    EventPopupManager* _popups = nullptr;

    std::string _eventInstanceId;
    EventPopupData _popup;
};

// Announces the first running event that the player has not seen yet.
class EventStartPopupMoment final : public EventPopupMoment {
  public:
    EventStartPopupMoment() : EventPopupMoment(InterstitialMomentId::EventStartPopup) {}

    bool ShouldTrigger(InterstitialPlacementId) override;

  private:
    void Execute(InterstitialPlacementId) override;
    void OnClose();
};

// Shows the end popup of an event that is over, and then deletes what the client has stored about the event.
// If several events are over, the newest comes first.
class EventEndedPopupMoment final : public EventPopupMoment {
  public:
    EventEndedPopupMoment() : EventPopupMoment(InterstitialMomentId::EventEndPopup) {}

    bool ShouldTrigger(InterstitialPlacementId) override;

  private:
    void Execute(InterstitialPlacementId) override;
    void OnInitiatedStateTransition(std::string_view transitionName) override;
};

}  // namespace Tallow
