#pragma once

#include "sim/core/targeting/TagsUtility.h"

// A unit can be immune to attackers with certain tags. It can also require tags, and then attackers must have
// all of them.
namespace TallowSimCoreLib::Game::TargetingImmunityUtil {

// True if `source` can target the unit. `tags` are the tags of the ability that chooses targets. If the unit
// requires tags, either `tags` or the source's own tags must contain all of them.
bool UnitIsTargetableBy(const GameEntity& unit, const TagsUtility::TagList& tags, const GameEntity& source);

// True if the payload can hit the unit. The payload has the tags of its ability and the tags of its source in
// one list. So of the tags that the unit requires, the ability can provide some and the source the others.
bool UnitIsTargetableBy(const GameEntity& unit, const GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::TargetingImmunityUtil
