#pragma once

#include "sim/core/targeting/TagsUtility.h"

// Who can be targeted by whom. A unit may be immune to certain tags, and may require others: whoever means it
// must have them all.
namespace TallowSimCoreLib::Game::TargetingImmunityUtil {

// By a source whose ability has these tags. Either the ability or the source must have all that is required.
bool UnitIsTargetableBy(const GameEntity& unit, const TagsUtility::TagList& tags, const GameEntity& source);

// By a payload, which has the tags of its ability and its source in one.
bool UnitIsTargetableBy(const GameEntity& unit, const GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::TargetingImmunityUtil
