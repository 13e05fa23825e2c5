#include "client/meta/progression/town/StreetViewPlantModels.h"

#include "shared/meta/PlantChatterConfiguration.proto.h"

namespace Tallow {

void StreetViewPlantSpawnPointModel::SetValue(const PlantInfo* plant, bool hasBattle, bool isPlantAvailable) {
    _hasBattle->SetValue(hasBattle);
    if (_plant)
        _plant->SetValue(plant);
    else
        _plant = AddModel(NewModel<PlantModel>("Plant", plant, false));
    _plant->SetAnimation(isPlantAvailable ? UnitAnimationType::Idle : UnitAnimationType::Stopped);
    _plant->SetColor(isPlantAvailable ? Engine::kWhite : Engine::kBlack);
    _isPlantAvailable->SetValue(isPlantAvailable);
}

void StreetViewPlantSpawnPointModel::PlayCelebrateAnimation() {
    if (_plant && _isPlantAvailable->AsBool()) _plant->SetAnimation(UnitAnimationType::Celebrate);
}

StreetViewPlantModelCollection::StreetViewPlantModelCollection(std::string_view name, int32_t positions)
    : ListModelCollection(name) {
    for (int32_t slot = 0; slot < positions; ++slot)
        Add(NewModel<StreetViewPlantSpawnPointModel>(slot));
}

int32_t StreetViewPlantModelCollection::GetSpawnPointIndexFromMessage(
    const PlantChatterMessageDefinition* message) const {
    for (int32_t slot = 0; message && slot < Count(); ++slot)
        if (At(slot).PlantId() == message->PlantId()) return slot;
    return 0;
}

std::set<int32_t> StreetViewPlantModelCollection::GetValidPlantsForChatterMessages() const {
    std::set<int32_t> plantIds;
    for (int32_t slot = 0; slot < Count(); ++slot)
        if (At(slot).CanShowChatter()) plantIds.insert(At(slot).PlantId());
    return plantIds;
}

std::set<int32_t> StreetViewPlantModelCollection::GetAllPlantsForChatterMessages() const {
    std::set<int32_t> plantIds;
    for (int32_t slot = 0; slot < Count(); ++slot)
        plantIds.insert(At(slot).PlantId());
    return plantIds;
}

}  // namespace Tallow
