#include "client/meta/liveops/interstitials/InterstitialPlacement.h"

#include <map>
#include <stdexcept>

namespace Tallow {

InterstitialPlacement::InterstitialPlacement(InterstitialPlacementId id,
                                             const std::vector<InterstitialMomentId>& runOrder)
    : _id(id) {
    _runOrder.insert(_runOrder.end(), runOrder.begin(), runOrder.end());
}

void InterstitialPlacement::Trigger() {
    std::map<InterstitialMomentId, InterstitialMoment*> willing;
    for (const auto& moment : _moments) {
        if (moment->ShouldTrigger(_id) && !willing.emplace(moment->Id(), moment.Get()).second)
            throw std::logic_error("A placement has two moments with the id of " + moment->TypeName());
    }
    _queue.clear();
    for (InterstitialMomentId id : _runOrder)
        if (const auto found = willing.find(id); found != willing.end()) _queue.push_back(found->second);
    NextMoment();
}

void InterstitialPlacement::NextMoment() {
    if (_queue.empty()) return;
    InterstitialMoment* moment = _queue.front();
    _queue.pop_front();
    moment->ExecuteFromQueue(_id, {this, &InterstitialPlacement::OnMomentComplete});
}

void InterstitialPlacement::OnMomentComplete(bool cancelQueue) {
    if (cancelQueue) _queue.clear();
    NextMoment();
}

}  // namespace Tallow
