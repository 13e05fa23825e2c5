#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class FunnelTelemetryDispatcher;
class IPlayerDataManager;

// Reports that a new player can act for the first time. No placement runs it.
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
