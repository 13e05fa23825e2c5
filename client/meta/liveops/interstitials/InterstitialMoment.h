#pragma once

#include <string_view>

#include "client/foundation/events/Callback.h"
#include "client/meta/liveops/interstitials/InterstitialIds.h"

namespace Tallow {

class INamedValueService;
class INavigationService;
class Navspace;
class StatelyState;

// A short piece of flow that may run when the player arrives somewhere: a popup, a claim, a lesson. It is
// made by Larkhill::New before the game data is there, so its constructor reads nothing.
class InterstitialMoment : public Larkhill::Object {
    INJECTABLE();

  public:
    InterstitialMomentId Id() const { return _id; }

    virtual bool ShouldTrigger(InterstitialPlacementId placement) = 0;
    void ExecuteFromQueue(InterstitialPlacementId placement, Larkhill::Callback<bool> onComplete);

  protected:
    explicit InterstitialMoment(InterstitialMomentId id) : _id(id) {}

    // Calls OnComplete, now or later: until then the moments behind it wait.
    virtual void Execute(InterstitialPlacementId placement) = 0;
    virtual void OnInitiatedStateTransition([[maybe_unused]] std::string_view transitionName) {
    }                                   // while it runs
    void OnComplete(bool cancelQueue);  // only the first of a run counts

    // The gate of the live-ops moments, which stays shut: the tutorial is not asked.
    static bool IsTutorialCompleted() { return false; }
    // Of the first navigation space: whether the state before this one lay in another state machine, and
    // whether it lay directly in the root. Both are false if there was none.
    bool IsStateMachineChanged() const;
    bool HasEnteredTownAfterAppLaunch() const;
    bool HasSetDisplayName() const;

    const INamedValueService* _namedValueService = nullptr;
    INavigationService* _navigationService = nullptr;

  private:
    Navspace* FirstNavspace() const;
    const StatelyState* PreviousState() const;

    const InterstitialMomentId _id;
    Larkhill::Callback<bool> _onCompleteCallback;
};

}  // namespace Tallow
