#pragma once

#include "sim/core/targeting/TagsUtility.h"

// A unit can be immune to attackers with certain tags. It can also require tags, and then attackers must have
// all of them.
namespace TallowSimCoreLib::Game::TargetingImmunityUtil {

// `tags` are the tags of the source's ability. Either the ability or the source must have all required tags.
bool UnitIsTargetableBy(const GameEntity& unit, const TagsUtility::TagList& tags, const GameEntity& source);

// A payload has the tags of its ability and its source together.
bool UnitIsTargetableBy(const GameEntity& unit, const GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::TargetingImmunityUtil
