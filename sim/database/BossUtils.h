#pragma once

#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace TallowSimCoreLib::Game::BossUtils {

inline bool IsBoss(const UnitDefinition& unit) { return unit.UnitProperties().Zombie().IsBoss(); }
inline bool IsMiniBoss(const UnitDefinition& unit) { return unit.UnitProperties().Zombie().IsMiniBoss(); }

}  // namespace TallowSimCoreLib::Game::BossUtils
