#include "sim/core/combat/StatTaggingDatabase.h"

#include "combat/schemas/shared/StatTaggingDefinition.pb.h"

namespace TallowSimCoreLib::Game {

void StatTaggingDatabase::SetTagMappings(
    const google::protobuf::RepeatedPtrField<StatTaggingDefinition>& definitions) {
    _definitions.clear();
    for (const StatTaggingDefinition& definition : definitions)
        _definitions[definition.Stat()] = &definition;
}

const StatTaggingDefinition& StatTaggingDatabase::GetStatTagging(StatType stat) const {
    auto found = _definitions.find(stat);
    return found != _definitions.end() ? *found->second : StatTaggingDefinition::default_instance();
}

}  // namespace TallowSimCoreLib::Game
