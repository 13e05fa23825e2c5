#pragma once

#include <deque>
#include <vector>

#include "client/foundation/injection/New.h"
#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

// A point between screens with its moments. A trigger asks them all, and runs the willing ones one after the
// other: first the wait for lessons, then those that the run order names.
class InterstitialPlacement final : public Larkhill::Object {
  public:
    InterstitialPlacement(InterstitialPlacementId id, const std::vector<InterstitialMomentId>& runOrder);

    void RegisterMoment(Larkhill::Owned<InterstitialMoment> moment) { _moments.push_back(std::move(moment)); }
    // Also while a run waits: the new one takes its place. Throws if two willing moments have one id.
    void Trigger();

  private:
    void NextMoment();
    void OnMomentComplete(bool cancelQueue);

    const InterstitialPlacementId _id;
    std::vector<InterstitialMomentId> _runOrder{InterstitialMomentId::WaitForTutorials};
    std::vector<Larkhill::Owned<InterstitialMoment>> _moments;
    std::deque<InterstitialMoment*> _queue;
};

// Has the placements. One that has only a name ignores both calls.
class IUIInterstitialService {
  public:
    virtual void RegisterMomentForPlacement(InterstitialPlacementId placement,
                                            Larkhill::Owned<InterstitialMoment> moment) = 0;
    virtual void TriggerPlacement(InterstitialPlacementId placement) = 0;
};

}  // namespace Tallow
