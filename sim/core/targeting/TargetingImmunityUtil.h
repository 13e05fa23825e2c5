#pragma once

#include "sim/core/targeting/TagsUtility.h"

// A unit can be immune to attackers with certain tags. It can also require tags, and then attackers must have
// all of them.
namespace TallowSimCoreLib::Game::TargetingImmunityUtil {

// Checks the tags of an ability (`tags`) and of its source separately. One of the two must have all required
// tags.
bool UnitIsTargetableBy(const GameEntity& unit, const TagsUtility::TagList& tags, const GameEntity& source);

// Checks the payload's tags. They include the tags of its ability and of its source, so each of the two may
// have only some of the required tags.
bool UnitIsTargetableBy(const GameEntity& unit, const GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::TargetingImmunityUtil
