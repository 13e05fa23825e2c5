#pragma once

#include "client/boot/compliance/PlayerBanManager.h"
#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

// Shows the warning screen to a player who has been warned. Never runs, because no InterstitialPlacement
// lists this moment.
class ShowPlayerWarnPopupMoment final : public InterstitialMoment {
    INJECTABLE(InterstitialMoment, _playerBanManager);

  public:
    ShowPlayerWarnPopupMoment() : InterstitialMoment(InterstitialMomentId::ShowPlayerWarnPopup) {}

    bool ShouldTrigger(InterstitialPlacementId) override { return _playerBanManager->CanShowWarningInfo(); }

  private:
    void Execute(InterstitialPlacementId) override {
        if (!_playerBanManager->TryShowWarnPopup({this, [this] { OnComplete(false); }})) OnComplete(false);
    }

    PlayerBanManager* _playerBanManager = nullptr;
};

}  // namespace Tallow
