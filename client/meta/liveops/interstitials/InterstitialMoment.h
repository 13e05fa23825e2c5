#pragma once

#include <string_view>

#include "client/foundation/events/Callback.h"
#include "client/meta/liveops/interstitials/InterstitialIds.h"

namespace Tallow {

class INamedValueService;
class INavigationService;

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

    const INamedValueService* _namedValueService = nullptr;
    INavigationService* _navigationService = nullptr;

  private:
    const InterstitialMomentId _id;
    Larkhill::Callback<bool> _onCompleteCallback;
};

}  // namespace Tallow
