#pragma once

#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// What fills the cascade meter of the battle, and what comes when it is full. Nothing does unless SetData is
// called.
class CascadeUnitParameters {
  public:
    void SetData(const CascadeUnitConfig& config, const CascadeMeterData& data);  // points to the first

    // A meter that nothing fills, or that brings nothing, is no use. One that is always full would bring a
    // unit in every tick.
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
