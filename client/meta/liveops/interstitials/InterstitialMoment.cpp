#include "client/meta/liveops/interstitials/InterstitialMoment.h"

#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"
#include "client/ui/screens/TallowNavigationManager.h"

namespace Tallow {

INJECT_FIELDS(InterstitialMoment, Larkhill::Object, _namedValueService, _navigationService)

Navspace* InterstitialMoment::FirstNavspace() const {
    const auto& spaces = Larkhill::Service<TallowNavigationBehaviour>().ReadOnlyNavSpaces();
    return spaces.empty() ? nullptr : _navigationService->GetNavspace(spaces.front().NavSpaceId);
}

const StatelyState* InterstitialMoment::PreviousState() const {
    const Navspace* space = FirstNavspace();
    const auto states = space ? space->Manager.PreviousStateArray() : std::vector<StatelyState*>();
    return states.empty() ? nullptr : states.front();
}

bool InterstitialMoment::IsStateMachineChanged() const {
    const StatelyState* previous = PreviousState();
    if (!previous) return false;
    const StatelyStateMachine* machine = FirstNavspace()->GetCurrentState()->StateMachine();
    return machine && previous->Path().find(machine->Name()) == std::string::npos;
}

bool InterstitialMoment::HasEnteredTownAfterAppLaunch() const {
    const StatelyState* previous = PreviousState();
    return previous && previous->StateMachine() == FirstNavspace()->GetRootState();
}

bool InterstitialMoment::HasSetDisplayName() const {
    return Larkhill::Service<IIdentityProvider>().CurrentPersona().displayName.find('#') != std::string::npos;
}

void InterstitialMoment::ExecuteFromQueue(InterstitialPlacementId placement,
                                          Larkhill::Callback<bool> onComplete) {
    _onCompleteCallback = std::move(onComplete);
    // Don't subscribe twice if an earlier run has not ended.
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
