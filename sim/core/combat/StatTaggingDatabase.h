#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/Namespaces.h"
#include "sim/database/IdTable.h"

class StatTaggingDefinition;

namespace TallowSimCoreLib::Game {

// The tags that a unit's stats put on it while it has them: who must carry one to target the unit, and who
// must not.
class StatTaggingDatabase {
  public:
    // The definitions are pointed to, not copied.
    void SetTagMappings(const google::protobuf::RepeatedPtrField<StatTaggingDefinition>& definitions);

    const StatTaggingDefinition& GetStatTagging(StatType stat) const;  // empty for a stat without tags

  private:
    IdTable<StatTaggingDefinition> _definitions;
};

}  // namespace TallowSimCoreLib::Game
