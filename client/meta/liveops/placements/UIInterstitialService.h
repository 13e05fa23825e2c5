#pragma once

#include <map>

#include "client/foundation/steps/IInitializable.h"
#include "client/meta/liveops/interstitials/InterstitialPlacement.h"

namespace Tallow {

class GameEventManager;

// Creates a placement for each row of the PlacementTable, and the moments that the row lists.
class UIInterstitialService final : public Larkhill::Object,
                                    public IUIInterstitialService,
                                    public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void RegisterMomentForPlacement(InterstitialPlacementId placement,
                                    Larkhill::Owned<InterstitialMoment> moment) override;
    void TriggerPlacement(InterstitialPlacementId placement) override;

  private:
    std::map<InterstitialPlacementId, InterstitialPlacement> _placements;
};

// Triggers each placement when its game event is broadcast.
class InterstitialPlacementEventListener final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    struct Trigger final : Larkhill::Object {
        Trigger(IUIInterstitialService& service, InterstitialPlacementId placement)
            : Service(service), Placement(placement) {}
        void OnEvent() { Service.TriggerPlacement(Placement); }

        IUIInterstitialService& Service;
        const InterstitialPlacementId Placement;
    };

    GameEventManager* _gameEventManager = nullptr;
    IUIInterstitialService* _interstitialService = nullptr;
    std::deque<Trigger> _triggers;
};

}  // namespace Tallow
