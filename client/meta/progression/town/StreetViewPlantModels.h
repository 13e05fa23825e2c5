#pragma once

#include <set>

#include "client/meta/units/models/PlantModel.h"
#include "client/ui/models/ListModelCollection.h"

class PlantChatterMessageDefinition;

namespace Tallow {

// A position in the street where a plant may stand. A plant that the player doesn't have is a black shape
// without animation.
class StreetViewPlantSpawnPointModel final : public TallowModelBase {
  public:
    explicit StreetViewPlantSpawnPointModel(int32_t slot) {
        AddModel(IntModel::Create("SpawnPointSlot", slot));
    }

    void SetValue(const PlantInfo* plant, bool hasBattle, bool isPlantAvailable);
    void Disable() { _hasBattle->SetValue(true); }
    void PlayCelebrateAnimation();

    std::string UnitAlias() const { return _plant ? _plant->Alias() : ""; }
    int32_t PlantId() const { return _plant ? _plant->PlantId() : 0; }
    bool CanShowChatter() const { return !_hasBattle->AsBool() && _isPlantAvailable->AsBool(); }

  private:
    ModelRef<BoolModel> _hasBattle = AddModel(BoolModel::Create("HasBattle", true));
    ModelRef<BoolModel> _isPlantAvailable = AddModel(BoolModel::Create("IsPlantAvailable"));
    ModelRef<PlantModel> _plant;
};

// One model for each place in the street where a plant can stand. Also tells which of the plants there can
// show a chatter message.
class StreetViewPlantModelCollection final : public ListModelCollection {
  public:
    StreetViewPlantModelCollection(std::string_view name, int32_t positions);

    StreetViewPlantSpawnPointModel& At(int32_t slot) const {
        return *ItemAs<StreetViewPlantSpawnPointModel>(slot);
    }
    std::string GetPlantAliasAt(int32_t slot) const {
        return slot >= 0 && slot < Count() ? At(slot).UnitAlias() : "";
    }
    // Returns 0 if the plant of the message is in no slot.
    int32_t GetSpawnPointIndexFromMessage(const PlantChatterMessageDefinition* message) const;
    std::set<int32_t> GetValidPlantsForChatterMessages() const;
    std::set<int32_t> GetAllPlantsForChatterMessages() const;
};

}  // namespace Tallow
