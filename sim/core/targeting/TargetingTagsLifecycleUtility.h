#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// The targeting tags that a stat puts on its unit (StatTaggingDatabase) come and go with it.
namespace TargetingTagsLifecycleUtility {
void AddMappedTargetingTags(GameContext& context, GameEntity& entity, StatType stat);
void RemoveMappedTargetingTags(GameContext& context, GameEntity& entity, StatType stat);
}  // namespace TargetingTagsLifecycleUtility

}  // namespace TallowSimCoreLib::Game
