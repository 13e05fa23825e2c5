#pragma once

#include "sim/core/targeting/TagsUtility.h"

class ResistanceStatTagRequirementEntry;

// Some resistances work only against attackers that carry a certain tag: an entry for the stat lists them.
namespace TallowSimCoreLib::Game::ResistanceStatTagRequirementExtensions {

void AppendTags(GameEntity& entity, StatType stat, const TagsUtility::TagList& tags);  // each once

const ResistanceStatTagRequirementEntry* GetResistanceTagsEntry(const GameEntity& entity, StatType stat);

}  // namespace TallowSimCoreLib::Game::ResistanceStatTagRequirementExtensions
