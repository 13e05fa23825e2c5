#pragma once

#include "client/foundation/events/GameEvent.h"
#include "client/meta/liveops/interstitials/InterstitialPlacement.h"

namespace Tallow {

struct PlacementRow {
    using MakeMoment = Larkhill::Owned<InterstitialMoment> (*)();

    InterstitialPlacementId Id;
    const GameEvent<>& TriggeredBy;
    std::vector<MakeMoment> OwnMoments;          // as they are asked
    std::vector<InterstitialMomentId> RunOrder;  // it may name moments that others register
};

const std::vector<PlacementRow>& PlacementTable();

}  // namespace Tallow
