#pragma once

#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// Says what fills the cascade meter, and what is spawned when it is full. The battle has no such meter unless
// SetData is called.
class CascadeUnitParameters {
  public:
    // Keeps a pointer to config, which must outlive this object.
    void SetData(const CascadeUnitConfig& config, const CascadeMeterData& data);

    // False if nothing fills the meter, or if it spawns nothing. Also false if the meter is always full,
    // because it would spawn a unit in every tick.
    bool HasCascadeLogic() const {
        return _config->HasUnitToSpawn() && _fillAmount > 0 &&
               (_config->FillMethods().HasFromKills() || _config->FillMethods().HasOverTime());
    }
    bool HasFromKillsFillMethod() const { return HasCascadeLogic() && _config->FillMethods().HasFromKills(); }
    bool HasOverTimeFillMethod() const { return HasCascadeLogic() && _config->FillMethods().HasOverTime(); }
    const auto& FillOverTime() const { return _config->FillMethods().OverTime(); }

    const CascadeUnitConfig::UnitToSpawnConfig& UnitToSpawn() const { return _config->UnitToSpawn(); }
    int32_t FillAmount() const { return _fillAmount; }

  private:
    const CascadeUnitConfig* _config = &CascadeUnitConfig::default_instance();
    int32_t _fillAmount = 0;
};

}  // namespace TallowSimCoreLib::Game
