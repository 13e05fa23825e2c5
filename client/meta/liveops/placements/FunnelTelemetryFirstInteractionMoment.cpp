#include "client/meta/liveops/placements/FunnelTelemetryFirstInteractionMoment.h"

#include "client/persistence/records/PlayerDataManager.h"
#include "client/telemetry/beacon/SmallDispatchers.h"

namespace Tallow {

INJECT_FIELDS(FunnelTelemetryFirstInteractionMoment, InterstitialMoment, _playerDataManager,
              _funnelTelemetryDispatcher)

bool FunnelTelemetryFirstInteractionMoment::ShouldTrigger(InterstitialPlacementId) {
    return !_playerDataManager->HasReachedFirstInteraction();
}

void FunnelTelemetryFirstInteractionMoment::Execute(InterstitialPlacementId) {
    _playerDataManager->SetReachedFirstInteraction();
    _funnelTelemetryDispatcher->OnboardingTutorialStarted();
    OnComplete(false);
}

}  // namespace Tallow
