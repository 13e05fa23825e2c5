#pragma once

#include <google/protobuf/repeated_field.h>

#include "sim/core/runtime/GameEntity.h"

class ResistanceStatTagRequirementEntry;

// Some resistances work only against attackers that carry a certain tag: an entry for the stat lists them.
namespace TallowSimCoreLib::Game::ResistanceStatTagRequirementExtensions {

using TagList = google::protobuf::RepeatedField<int32_t>;

void AppendTags(GameEntity& entity, StatType stat, const TagList& tags);  // each once

const ResistanceStatTagRequirementEntry* GetResistanceTagsEntry(const GameEntity& entity, StatType stat);
bool ContainsAnyTag(const ResistanceStatTagRequirementEntry& entry, const TagList& tags);

}  // namespace TallowSimCoreLib::Game::ResistanceStatTagRequirementExtensions
