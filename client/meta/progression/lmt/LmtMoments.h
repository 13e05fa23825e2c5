#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

// The moments that open the popups of a limited-time track (LMT). After such a popup, the other moments in
// the queue do not run, because these moments never call OnComplete.
namespace Tallow {

class IServerClock;
class TrackController;

// Opens the popup for a complete track: once in the hub, after the track's last level was won, and at each
// entry of the level preview, because there is no next level to preview.
class ShowLmtCompletePopupMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    ShowLmtCompletePopupMoment() : InterstitialMoment(InterstitialMomentId::LMTCompletePopup) {}
    bool ShouldTrigger(InterstitialPlacementId placement) override;

  private:
    void Execute(InterstitialPlacementId placement) override;

    Larkhill::Provider<TrackController> _trackController;
};

// Opens the popup for a track that ends soon, if the switch "LMTEndingSoonEnabled" is on and the time
// "LMTEndingSoonStartTime" has passed. It comes each time the hub opens with the home screen, and each time
// the player closes the level preview.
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
