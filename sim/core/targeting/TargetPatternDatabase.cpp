#include "sim/core/targeting/TargetPatternDatabase.h"

#include "combat/schemas/shared/TargetPatternDefinition.pb.h"

namespace TallowSimCoreLib::Game {

void TargetPatternDatabase::SetPatterns(
    const google::protobuf::RepeatedPtrField<TargetPatternDefinition>& patterns) {
    _patterns = IdTable(patterns);
}

const TargetPatternDefinition& TargetPatternDatabase::GetPattern(int32_t id) const {
    const TargetPatternDefinition* pattern = _patterns.Find(id);
    return pattern != nullptr ? *pattern : TargetPatternDefinition::default_instance();
}

}  // namespace TallowSimCoreLib::Game
