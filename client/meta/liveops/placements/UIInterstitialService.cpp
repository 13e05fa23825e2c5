#include "client/meta/liveops/placements/UIInterstitialService.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/meta/liveops/placements/PlacementTable.h"
#include "client/meta/tutorial/moments/TutorialMoments.h"

namespace Tallow {

void UIInterstitialService::Initialize(Larkhill::Callback<> onInitialized) {
    for (const PlacementRow& row : PlacementTable()) {
        InterstitialPlacement& placement =
            _placements.try_emplace(row.Id, row.Id, row.RunOrder).first->second;
        placement.RegisterMoment(Larkhill::New<WaitForActiveTutorialsMoment>());
        for (PlacementRow::MakeMoment make : row.OwnMoments)
            placement.RegisterMoment(make());
    }
    onInitialized();
}

void UIInterstitialService::RegisterMomentForPlacement(InterstitialPlacementId placement,
                                                       Larkhill::Owned<InterstitialMoment> moment) {
    if (const auto found = _placements.find(placement); found != _placements.end())
        found->second.RegisterMoment(std::move(moment));
}

void UIInterstitialService::TriggerPlacement(InterstitialPlacementId placement) {
    if (const auto found = _placements.find(placement); found != _placements.end()) found->second.Trigger();
}

INJECT_FIELDS(InterstitialPlacementEventListener, Larkhill::Object, _gameEventManager, _interstitialService)

void InterstitialPlacementEventListener::Initialize(Larkhill::Callback<> onInitialized) {
    for (const PlacementRow& row : PlacementTable()) {
        Trigger& trigger = _triggers.emplace_back(*_interstitialService, row.Id);
        Subscribe<&Trigger::OnEvent>(_gameEventManager, row.TriggeredBy, &trigger);
    }
    onInitialized();
}

}  // namespace Tallow
