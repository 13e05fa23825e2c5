#pragma once

#include <string_view>

#include "client/foundation/events/Callback.h"
#include "client/meta/liveops/interstitials/InterstitialIds.h"

namespace Tallow {

class INamedValueService;
class INavigationService;
class Navspace;
class StatelyState;

// Something short that may happen when the player arrives at a screen: a popup, a claim, a tutorial. Moments
// are created by Larkhill::New, most of them before the game data is loaded, so a constructor must not use
// that data.
class InterstitialMoment : public Larkhill::Object {
    INJECTABLE();

  public:
    InterstitialMomentId Id() const { return _id; }

    virtual bool ShouldTrigger(InterstitialPlacementId placement) = 0;
    void ExecuteFromQueue(InterstitialPlacementId placement, Larkhill::Callback<bool> onComplete);

  protected:
    explicit InterstitialMoment(InterstitialMomentId id) : _id(id) {}

    // Runs the moment. The moments behind this one in the queue have to wait until the implementation calls
    // OnComplete, now or later.
    virtual void Execute(InterstitialPlacementId placement) = 0;
    // Called for each navigation that begins between Execute and OnComplete.
    virtual void OnInitiatedStateTransition([[maybe_unused]] std::string_view transitionName) {}
    void OnComplete(bool cancelQueue);  // only the first call in a run has an effect

    // Always false, on purpose: this keeps the moments of the live-ops service from running.
    static bool IsTutorialCompleted() { return false; }
    // The next two functions check the previous state of the first navigation space. They return false if
    // there is no previous state.
    bool IsStateMachineChanged() const;         // true if the previous state is outside the current machine
    bool HasEnteredTownAfterAppLaunch() const;  // true if the previous state is a direct child of the root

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
