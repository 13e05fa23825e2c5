#pragma once

#include <deque>
#include <vector>

#include "client/foundation/injection/New.h"
#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

// Runs the moments that belong to one point between screens. Trigger asks each moment whether it wants to
// run. The moments that want to run do so one after the other: WaitForTutorials first, then the others in the
// order of `runOrder`. A moment that is not in `runOrder` never runs.
class InterstitialPlacement final : public Larkhill::Object {
  public:
    InterstitialPlacement(InterstitialPlacementId id, const std::vector<InterstitialMomentId>& runOrder);

    void RegisterMoment(Larkhill::Owned<InterstitialMoment> moment) { _moments.push_back(std::move(moment)); }
    // Starts a new run. If an earlier run has not ended, its remaining moments are dropped. Throws if two
    // moments that want to run have the same id.
    void Trigger();

  private:
    void NextMoment();
    void OnMomentComplete(bool cancelQueue);

    const InterstitialPlacementId _id;
    std::vector<InterstitialMomentId> _runOrder{InterstitialMomentId::WaitForTutorials};
    std::vector<Larkhill::Owned<InterstitialMoment>> _moments;
    std::deque<InterstitialMoment*> _queue;
};

// Runs InterstitialMoments at the points between screens, which are called placements. For an id that has no
// placement, both methods do nothing.
class IUIInterstitialService {
  public:
    virtual void RegisterMomentForPlacement(InterstitialPlacementId placement,
                                            Larkhill::Owned<InterstitialMoment> moment) = 0;
    virtual void TriggerPlacement(InterstitialPlacementId placement) = 0;
};

}  // namespace Tallow
