#pragma once

#include "client/meta/liveops/interstitials/InterstitialPlacement.h"
#include "client/meta/liveops/lagoon/LagoonOfferData.h"
#include "client/meta/liveops/lagoon/LagoonServiceState.h"

namespace Tallow {

class GameEventManager;
class LagoonServiceController;

// Runs what the live-ops service has for a place. As long as IsTutorialCompleted is false, none is willing.
class BaseLagoonTriggerMoment : public InterstitialMoment {
    INJECTABLE();

  public:
    BaseLagoonTriggerMoment(InterstitialMomentId id, PlacementLocation location, bool triggerOnStateChange)
        : InterstitialMoment(id), _location(location), _triggerOnStateChange(triggerOnStateChange) {}

    bool ShouldTrigger(InterstitialPlacementId placement) override;

  protected:
    // Whatever it is: no other follows a Busy either.
    virtual void LagoonServiceStateUpdate(LagoonServiceState) { OnComplete(false); }

  private:
    void Execute(InterstitialPlacementId placement) override;

    LagoonServiceController* _lagoonServiceController = nullptr;
    const PlacementLocation _location;
    const bool _triggerOnStateChange;
};

// Tells the end of a battle when it is over, or does not take place.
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
