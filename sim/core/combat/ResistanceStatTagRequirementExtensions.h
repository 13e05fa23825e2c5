#pragma once

#include "sim/core/targeting/TagsUtility.h"

class ResistanceStatTagRequirementEntry;

// Some resistances work only against attackers with certain tags. These tags are listed in a
// ResistanceStatTagRequirementEntry for the resistance.
namespace TallowSimCoreLib::Game::ResistanceStatTagRequirementExtensions {

void AppendTags(GameEntity& entity, StatType stat, const TagsUtility::TagList& tags);  // adds no tag twice

const ResistanceStatTagRequirementEntry* GetResistanceTagsEntry(const GameEntity& entity, StatType stat);

}  // namespace TallowSimCoreLib::Game::ResistanceStatTagRequirementExtensions
