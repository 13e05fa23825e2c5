#pragma once

#include "client/meta/liveops/eventscreens/EventPopupManager.h"
#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class EventDataSource;
class EventProgressPersister;

// What the two popups of an event have in common: each shows the instance that its last check has chosen.
class EventPopupMoment : public InterstitialMoment {
    INJECTABLE();

  protected:
    using InterstitialMoment::InterstitialMoment;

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

// Says goodbye to the last event of the record that runs no more, and forgets it.
class EventEndedPopupMoment final : public EventPopupMoment {
  public:
    EventEndedPopupMoment() : EventPopupMoment(InterstitialMomentId::EventEndPopup) {}

    bool ShouldTrigger(InterstitialPlacementId) override;

  private:
    void Execute(InterstitialPlacementId) override;
    void OnInitiatedStateTransition(std::string_view transitionName) override;
};

}  // namespace Tallow
