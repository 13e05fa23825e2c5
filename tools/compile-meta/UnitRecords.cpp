#include "tools/compile-meta/UnitRecords.h"

#include <google/protobuf/util/json_util.h>

#include <algorithm>
#include <stdexcept>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/PlantAcquisitionProperties.proto.h"
#include "shared/meta/PlantAvailabilityProperties.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/ZombieDetailDefinition.proto.h"

namespace UnitRecords {
namespace {

void AddTo(auto& list, int32_t id, const std::string& json) {
    auto& record = *list.Add();
    const auto status = google::protobuf::util::JsonStringToMessage(json, &record);
    if (!status.ok()) throw std::runtime_error(std::string(status.message()));
    record.SetId(id);
}

// Adds a record for the unit to the list, and returns the record. Returns null if the list has a record for
// this unit already.
auto* AddFor(const UnitDefinition& unit, auto& list) {
    const auto isItsOwn = [&](const auto& record) { return record.Id() == unit.Id(); };
    auto* record = std::ranges::any_of(list, isItsOwn) ? nullptr : list.Add();
    if (record) {
        record->SetId(unit.Id());
        record->SetName(unit.Alias());
    }
    return record;
}

}  // namespace

void Add(const UnitDefinition& unit, const std::string& json, SharedGameData& data) {
    if (unit.UnitProperties().HasZombie())
        AddTo(*data.MutableZombieDetailDatabase()->MutableZombieDetails(), unit.Id(), json);
    else
        AddTo(*data.MutablePlantDetailDatabase()->MutablePlantDetails(), unit.Id(), json);
}

void FillIn(const UnitDefinition& plant, SharedGameData& data) {
    auto& ways = *data.MutablePlantAcquisitionPropertiesList()->MutablePlantAcquisitionProperties();
    if (PlantAcquisitionProperties* way = AddFor(plant, ways)) way->SetTeamManager(true);

    auto& sources = *data.MutablePlantAvailabilityPropertiesList()->MutablePlantAvailabilityProperties();
    if (PlantAvailabilityProperties* source = AddFor(plant, sources)) {
        source->SetDailyDeals(true);
        source->SetDonationRequests(true);
        source->SetDominantVisual(DOMINANT_VISUAL_DAILY_DEALS);
    }
}

}  // namespace UnitRecords
