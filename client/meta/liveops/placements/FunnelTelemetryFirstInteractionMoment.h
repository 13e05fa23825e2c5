#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class FunnelTelemetryDispatcher;
class IPlayerDataManager;

// Would report, once for each player, that the first tutorial has started. But it never runs, because no
// placement contains it.
class FunnelTelemetryFirstInteractionMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    FunnelTelemetryFirstInteractionMoment()
        : InterstitialMoment(InterstitialMomentId::FunnelTelemetryFirstInteraction) {}

    bool ShouldTrigger(InterstitialPlacementId) override;

  private:
    void Execute(InterstitialPlacementId) override;

    IPlayerDataManager* _playerDataManager = nullptr;
    FunnelTelemetryDispatcher* _funnelTelemetryDispatcher = nullptr;
};

}  // namespace Tallow
