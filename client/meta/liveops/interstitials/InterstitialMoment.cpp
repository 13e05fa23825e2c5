#include "client/meta/liveops/interstitials/InterstitialMoment.h"

#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(InterstitialMoment, Larkhill::Object, _namedValueService, _navigationService)

void InterstitialMoment::ExecuteFromQueue(InterstitialPlacementId placement,
                                          Larkhill::Callback<bool> onComplete) {
    _onCompleteCallback = std::move(onComplete);
    // It may still be open from an earlier run.
    Unsubscribe<&InterstitialMoment::OnInitiatedStateTransition>(_navigationService->NavTransitionBegin,
                                                                 this);
    Subscribe<&InterstitialMoment::OnInitiatedStateTransition>(_navigationService->NavTransitionBegin, this);
    Execute(placement);
}

void InterstitialMoment::OnComplete(bool cancelQueue) {
    Unsubscribe<&InterstitialMoment::OnInitiatedStateTransition>(_navigationService->NavTransitionBegin,
                                                                 this);
    _onCompleteCallback(cancelQueue);
}

}  // namespace Tallow
