#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

// The popups of a limited-time track. Neither moment ever completes, so the moments that are queued behind it
// do not run.
namespace Tallow {

class IServerClock;
class TrackController;

// Opens a popup in the hub, once for each track that was won. On a complete track the popup also replaces the
// preview, because there is no next level.
class ShowLmtCompletePopupMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    ShowLmtCompletePopupMoment() : InterstitialMoment(InterstitialMomentId::LMTCompletePopup) {}
    bool ShouldTrigger(InterstitialPlacementId placement) override;

  private:
    void Execute(InterstitialPlacementId placement) override;

    Larkhill::Provider<TrackController> _trackController;
};

// Opens a popup at every entry of the hub once "LMTEndingSoonStartTime" has passed.
class ShowLmtEndingPopupMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    ShowLmtEndingPopupMoment() : InterstitialMoment(InterstitialMomentId::LMTEndingPopup) {}
    bool ShouldTrigger(InterstitialPlacementId placement) override;

  private:
    void Execute(InterstitialPlacementId placement) override;

    const IServerClock* _serverClock = nullptr;
};

}  // namespace Tallow
