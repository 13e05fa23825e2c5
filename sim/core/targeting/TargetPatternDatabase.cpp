#include "sim/core/targeting/TargetPatternDatabase.h"

#include "combat/schemas/shared/TargetPatternDefinition.pb.h"

namespace TallowSimCoreLib::Game {

void TargetPatternDatabase::SetPatterns(
    const google::protobuf::RepeatedPtrField<TargetPatternDefinition>& patterns) {
    _patterns.clear();
    for (const TargetPatternDefinition& pattern : patterns)
        _patterns[pattern.Id()] = &pattern;
}

const TargetPatternDefinition& TargetPatternDatabase::GetPattern(int32_t id) const {
    const auto pattern = _patterns.find(id);
    return pattern != _patterns.end() ? *pattern->second : TargetPatternDefinition::default_instance();
}

}  // namespace TallowSimCoreLib::Game
