#include "client/meta/units/plants/PlantArrivals.h"

#include <algorithm>

#include "client/meta/progression/TrackController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

namespace {

constexpr const char* kSeenLevel = "PlantsSeenUpToLevel";

}  // namespace

INJECT_FIELDS(PlantArrivals, Larkhill::Object, _playerData, _plants, _tracks)

// Returns the number of the level that the player has reached on the default track. Other tracks don't count,
// because the levels of the default track unlock all plants.
int32_t PlantArrivals::ReachedLevel() const {
    return TrackController::StateOf(_tracks->Tracks().DefaultTrackId()).CompletedLevels + 1;
}

bool PlantArrivals::Refresh() {
    const int32_t reached = ReachedLevel();
    // If the player has never opened the collection, only the plants of the latest level are new. In the
    // first level, no plant is new.
    const int32_t seen = _playerData->HasDeviceInt(kSeenLevel) ? _playerData->GetDeviceInt(kSeenLevel)
                                                               : std::max(reached - 1, 1);
    _plants->SetArrivals(reached, seen);
    return std::ranges::any_of(_plants->GetAllPlants(), &PlantInfo::IsNewToTeamManager);
}

void PlantArrivals::MarkAllSeen() { _playerData->SetDeviceInt(kSeenLevel, ReachedLevel()); }

// Provides "HasNewPlants" for the button that opens the collection.
class PlantsButtonDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _arrivals);

    void Initialize() override { AddModel(BoolModel::Create("HasNewPlants", _arrivals->Refresh())); }

    PlantArrivals* _arrivals = nullptr;
};
AUTHORED(PlantsButtonDataProvider, UIDataProviderBase);

// When the collection is opened, finds out which plants are new, and then stores that the player has seen
// them. The screen must list this provider before the provider of the cards, which show the new plants.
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
