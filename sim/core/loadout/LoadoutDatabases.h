#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/UnitId.h"

// What the start state says about the plants that the player brings along. It is pointed to, not copied.
namespace TallowSimCoreLib::Game {

// The seed packets, in their order. The same plant may come twice.
class PlayerLoadoutDatabase {
  public:
    void SetLoadout(const PlantLoadoutData& loadout) { _loadout = &loadout; }

    const UnitInstance* FindUnit(UnitId id) const;  // the last one of the id, or null
    void CopyTo(PlantLoadoutData& loadout) const;   // one of each id

  private:
    const PlantLoadoutData* _loadout = &PlantLoadoutData::default_instance();
};

// The plants that are paid for with charges.
class InstantUsePlantLoadoutDatabase {
  public:
    void SetLoadout(const InstantUsePlantLoadoutData& loadout) { _loadout = &loadout; }
    const InstantUsePlantLoadoutData& GetLoadout() const { return *_loadout; }

  private:
    const InstantUsePlantLoadoutData* _loadout = &InstantUsePlantLoadoutData::default_instance();
};

// The plant that defends the house by itself.
class InstantDefensePlantLoadoutDatabase {
  public:
    void SetConfig(const InstantUsePlantConfig& config) { _config = &config; }
    const InstantUsePlantConfig& GetConfig() const { return *_config; }

  private:
    const InstantUsePlantConfig* _config = &InstantUsePlantConfig::default_instance();
};

}  // namespace TallowSimCoreLib::Game
