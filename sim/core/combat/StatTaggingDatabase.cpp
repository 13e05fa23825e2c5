#include "sim/core/combat/StatTaggingDatabase.h"

#include "combat/schemas/shared/StatTaggingDefinition.proto.h"

namespace TallowSimCoreLib::Game {

void StatTaggingDatabase::SetTagMappings(
    const google::protobuf::RepeatedPtrField<StatTaggingDefinition>& definitions) {
    _definitions = IdTable(definitions);
}

const StatTaggingDefinition& StatTaggingDatabase::GetStatTagging(StatType stat) const {
    const StatTaggingDefinition* found = _definitions.Find(stat);
    return found != nullptr ? *found : StatTaggingDefinition::default_instance();
}

}  // namespace TallowSimCoreLib::Game
