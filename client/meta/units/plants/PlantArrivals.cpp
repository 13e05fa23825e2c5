#include "client/meta/units/plants/PlantArrivals.h"

#include <algorithm>

#include "client/meta/progression/TrackController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

namespace {

constexpr const char* kSeenLevel = "PlantsSeenUpToLevel";

}  // namespace

INJECT_FIELDS(PlantArrivals, Larkhill::Object, _playerData, _plants, _tracks)

// Whatever track is played now: the first one brings them all.
int32_t PlantArrivals::ReachedLevel() const {
    ActiveTrackState track{.TrackId = _tracks->Tracks().DefaultTrackId()};
    track.TryLoadTrackState();
    return track.CompletedLevels + 1;
}

bool PlantArrivals::Refresh() {
    const int32_t reached = ReachedLevel();
    // Who has never looked is told only of the latest, and in the first level of none.
    const int32_t seen = _playerData->HasDeviceInt(kSeenLevel) ? _playerData->GetDeviceInt(kSeenLevel)
                                                               : std::max(reached - 1, 1);
    _plants->SetArrivals(reached, seen);
    return std::ranges::any_of(_plants->GetAllPlants(), &PlantInfo::IsNewToTeamManager);
}

void PlantArrivals::MarkAllSeen() { _playerData->SetDeviceInt(kSeenLevel, ReachedLevel()); }

// Beside the button that leads to the collection.
class PlantsButtonDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _arrivals);

    void Initialize() override { AddModel(BoolModel::Create("HasNewPlants", _arrivals->Refresh())); }

    PlantArrivals* _arrivals = nullptr;
};
AUTHORED(PlantsButtonDataProvider, UIDataProviderBase);

// In the collection, before the provider of its cards.
class PlantArrivalsDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _arrivals);

    void Initialize() override {
        _arrivals->Refresh();
        _arrivals->MarkAllSeen();
    }

    PlantArrivals* _arrivals = nullptr;
};
AUTHORED(PlantArrivalsDataProvider, UIDataProviderBase);

}  // namespace Tallow
