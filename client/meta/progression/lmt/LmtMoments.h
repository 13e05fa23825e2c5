#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

// The popups of a limited-time track. Neither moment ever completes: what is queued behind it does not run.
namespace Tallow {

class IServerClock;
class TrackController;

// At home once for each track won, and in place of the preview of a next level, which there is not.
class ShowLmtCompletePopupMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    ShowLmtCompletePopupMoment() : InterstitialMoment(InterstitialMomentId::LMTCompletePopup) {}
    bool ShouldTrigger(InterstitialPlacementId placement) override;

  private:
    void Execute(InterstitialPlacementId placement) override;

    Larkhill::Provider<TrackController> _trackController;
};

// At every entry of home, once "LMTEndingSoonStartTime" has passed.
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
