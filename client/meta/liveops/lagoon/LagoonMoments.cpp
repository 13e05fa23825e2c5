#include "client/meta/liveops/lagoon/LagoonMoments.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"

namespace Tallow {

namespace {

using MomentId = InterstitialMomentId;

struct AppLaunchLagoonInterstitialMoment final : BaseLagoonTriggerMoment {
    AppLaunchLagoonInterstitialMoment()
        : BaseLagoonTriggerMoment(MomentId::AppLaunchInterstitial, PlacementLocation::AppLaunch, false) {}

    bool ShouldTrigger(InterstitialPlacementId placement) override {
        return HasEnteredTownAfterAppLaunch() && BaseLagoonTriggerMoment::ShouldTrigger(placement);
    }
};

struct TownEntryLagoonInterstitialMoment final : BaseLagoonTriggerMoment {
    TownEntryLagoonInterstitialMoment()
        : BaseLagoonTriggerMoment(MomentId::TownEntryLagoonInterstitial, PlacementLocation::Map, true) {}

    bool ShouldTrigger(InterstitialPlacementId placement) override {
        return !HasEnteredTownAfterAppLaunch() && BaseLagoonTriggerMoment::ShouldTrigger(placement);
    }
};

struct SocialEntryInterstitialMoment final : BaseLagoonTriggerMoment {
    SocialEntryInterstitialMoment()
        : BaseLagoonTriggerMoment(MomentId::SocialEntryLagoonInterstitial, PlacementLocation::Social, true) {}

    bool ShouldTrigger(InterstitialPlacementId placement) override {
        return HasSetDisplayName() && BaseLagoonTriggerMoment::ShouldTrigger(placement);
    }
};

}  // namespace

INJECT_FIELDS(BaseLagoonTriggerMoment, InterstitialMoment, _lagoonServiceController)

bool BaseLagoonTriggerMoment::ShouldTrigger(InterstitialPlacementId) {
    return _lagoonServiceController->IsEnable && IsTutorialCompleted() &&
           (!_triggerOnStateChange || IsStateMachineChanged());
}

void BaseLagoonTriggerMoment::Execute(InterstitialPlacementId) {
    if (_location == PlacementLocation::Invalid) return OnComplete(false);
    _lagoonServiceController->RequestService(
        _location, {this, &BaseLagoonTriggerMoment::LagoonServiceStateUpdate}, {}, true);
}

INJECT_FIELDS(BattleEndLagoonInterstitialMoment, BaseLagoonTriggerMoment, _gameEventManager)

bool BattleEndLagoonInterstitialMoment::ShouldTrigger(InterstitialPlacementId placement) {
    if (BaseLagoonTriggerMoment::ShouldTrigger(placement)) return true;
    _gameEventManager->Broadcast(GameEvents::Application::BattleEndInterstitialActionComplete);
    return false;
}

void BattleEndLagoonInterstitialMoment::LagoonServiceStateUpdate(LagoonServiceState) {
    _gameEventManager->Broadcast(GameEvents::Application::BattleEndInterstitialActionComplete);
    OnComplete(false);
}

void RegisterLagoonMoments(IUIInterstitialService& service) {
    using enum InterstitialPlacementId;
    using Larkhill::New;
    service.RegisterMomentForPlacement(TownMapEntry, New<AppLaunchLagoonInterstitialMoment>());
    service.RegisterMomentForPlacement(TownMapEntry, New<TownEntryLagoonInterstitialMoment>());
    service.RegisterMomentForPlacement(SocialEntry, New<SocialEntryInterstitialMoment>());
    service.RegisterMomentForPlacement(TeamManagerEntry,
                                       New<BaseLagoonTriggerMoment>(MomentId::TeamManagerEntryInterstitial,
                                                                    PlacementLocation::TeamManager, true));
    service.RegisterMomentForPlacement(
        StreetViewEntry, New<BaseLagoonTriggerMoment>(MomentId::StreetViewEntryLagoonInterstitial,
                                                      PlacementLocation::StreetView, true));
    service.RegisterMomentForPlacement(BattleEndExit, New<BattleEndLagoonInterstitialMoment>());
}

}  // namespace Tallow
