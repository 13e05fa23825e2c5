#pragma once

#include "client/meta/liveops/interstitials/InterstitialPlacement.h"
#include "client/meta/liveops/lagoon/LagoonServiceState.h"
#include "client/meta/liveops/triggers/LagoonOfferData.h"

namespace Tallow {

class GameEventManager;
class LagoonServiceController;

// Runs the actions that the live-ops service has for one PlacementLocation. Such a moment never runs while
// IsTutorialCompleted returns false.
class BaseLagoonTriggerMoment : public InterstitialMoment {
    INJECTABLE();

  public:
    BaseLagoonTriggerMoment(InterstitialMomentId id, PlacementLocation location, bool triggerOnStateChange)
        : InterstitialMoment(id), _location(location), _triggerOnStateChange(triggerOnStateChange) {}

    bool ShouldTrigger(InterstitialPlacementId placement) override;

  protected:
    // Called once for each request, with its result. Ends the moment whatever the result is, even if it is
    // Busy.
    virtual void LagoonServiceStateUpdate(LagoonServiceState) { OnComplete(false); }

  private:
    void Execute(InterstitialPlacementId placement) override;

    LagoonServiceController* _lagoonServiceController = nullptr;
    const PlacementLocation _location;
    const bool _triggerOnStateChange;
};

// Runs the live-ops actions for the end of a battle. Broadcasts BattleEndInterstitialActionComplete when the
// moment ends, or at once if the moment doesn't run.
class BattleEndLagoonInterstitialMoment final : public BaseLagoonTriggerMoment {
    INJECTABLE();

  public:
    BattleEndLagoonInterstitialMoment()
        : BaseLagoonTriggerMoment(InterstitialMomentId::BattleEndInterstitial, PlacementLocation::BattleEnd,
                                  false) {}

    bool ShouldTrigger(InterstitialPlacementId placement) override;

  private:
    void LagoonServiceStateUpdate(LagoonServiceState state) override;

    GameEventManager* _gameEventManager = nullptr;
};

void RegisterLagoonMoments(IUIInterstitialService& service);

}  // namespace Tallow
