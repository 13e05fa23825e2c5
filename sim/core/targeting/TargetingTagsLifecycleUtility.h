#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// The targeting tags that a unit has because of a stat (StatTaggingDatabase). They are added and removed
// together with the stat.
namespace TargetingTagsLifecycleUtility {
void AddMappedTargetingTags(GameContext& context, GameEntity& entity, StatType stat);
void RemoveMappedTargetingTags(GameContext& context, GameEntity& entity, StatType stat);
}  // namespace TargetingTagsLifecycleUtility

}  // namespace TallowSimCoreLib::Game
