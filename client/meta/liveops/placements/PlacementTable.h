#pragma once

#include "client/foundation/events/GameEvent.h"
#include "client/meta/liveops/interstitials/InterstitialPlacement.h"

namespace Tallow {

struct PlacementRow {
    using MakeMoment = Larkhill::Owned<InterstitialMoment> (*)();

    InterstitialPlacementId Id;
    const GameEvent<>& TriggeredBy;
    std::vector<MakeMoment> OwnMoments;          // their ShouldTrigger functions are called in this order
    std::vector<InterstitialMomentId> RunOrder;  // may include moments that are registered elsewhere
};

const std::vector<PlacementRow>& PlacementTable();

}  // namespace Tallow
