#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/Namespaces.h"
#include "sim/database/IdTable.h"

class StatTaggingDefinition;

namespace TallowSimCoreLib::Game {

// While a unit has a certain stat, other units may need a certain tag to target it, or must not have one.
// This class knows the tags for each stat.
class StatTaggingDatabase {
  public:
    // Points to the definitions, so they must outlive this object.
    void SetTagMappings(const google::protobuf::RepeatedPtrField<StatTaggingDefinition>& definitions);

    const StatTaggingDefinition& GetStatTagging(StatType stat) const;  // empty for a stat without tags

  private:
    IdTable<StatTaggingDefinition> _definitions;
};

}  // namespace TallowSimCoreLib::Game
