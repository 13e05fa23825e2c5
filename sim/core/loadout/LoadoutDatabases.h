#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/UnitId.h"

// The plants that the player brings into the battle. These classes point to the start state, which must
// outlive them.
namespace TallowSimCoreLib::Game {

// The seed packets with which the player plants, in their order. Several packets can have the same plant.
class PlayerLoadoutDatabase {
  public:
    void SetLoadout(const PlantLoadoutData& loadout) { _loadout = &loadout; }

    const UnitInstance* FindUnit(UnitId id) const;  // the last entry with this id, or null
    void CopyTo(PlantLoadoutData& loadout) const;   // copies only the last entry for each id

  private:
    const PlantLoadoutData* _loadout = &PlantLoadoutData::default_instance();
};

// The instant-use plants. The player pays for them with charges instead of sun.
class InstantUsePlantLoadoutDatabase {
  public:
    void SetLoadout(const InstantUsePlantLoadoutData& loadout) { _loadout = &loadout; }
    const InstantUsePlantLoadoutData& GetLoadout() const { return *_loadout; }

  private:
    const InstantUsePlantLoadoutData* _loadout = &InstantUsePlantLoadoutData::default_instance();
};

// Stores the settings of the instant-defence plant, which protects the house by itself (see
// HouseDefenseSystems.h).
class InstantDefensePlantLoadoutDatabase {
  public:
    void SetConfig(const InstantUsePlantConfig& config) { _config = &config; }
    const InstantUsePlantConfig& GetConfig() const { return *_config; }

  private:
    const InstantUsePlantConfig* _config = &InstantUsePlantConfig::default_instance();
};

}  // namespace TallowSimCoreLib::Game
