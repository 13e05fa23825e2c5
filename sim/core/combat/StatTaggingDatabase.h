#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/Namespaces.h"
#include "sim/database/IdTable.h"

class StatTaggingDefinition;

namespace TallowSimCoreLib::Game {

// Some stats restrict who can target a unit: only units with a given tag, or only units without it. This
// class knows these tags for each stat.
class StatTaggingDatabase {
  public:
    // Sets the tags for each stat. Points to the definitions, so they must outlive this object.
    void SetTagMappings(const google::protobuf::RepeatedPtrField<StatTaggingDefinition>& definitions);

    const StatTaggingDefinition& GetStatTagging(StatType stat) const;  // empty for a stat without tags

  private:
    IdTable<StatTaggingDefinition> _definitions;
};

}  // namespace TallowSimCoreLib::Game
