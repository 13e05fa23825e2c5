/*
 * Looks up target patterns by id in a table that SetPatterns fills, and builds square patterns for
 * a plain range.
 */
#include "sim/core/targeting/TargetPatternDatabase.h"

#include "combat/schemas/shared/TargetPatternDefinition.proto.h"

namespace TallowSimCoreLib::Game {

void TargetPatternDatabase::SetPatterns(
    const google::protobuf::RepeatedPtrField<TargetPatternDefinition>& patterns) {
    _patterns = IdTable(patterns);
}

// The default instance has no areas, so a search with an unknown id overlaps nothing.
const TargetPatternDefinition& TargetPatternDatabase::GetPattern(int32_t id) const {
    const TargetPatternDefinition* pattern = _patterns.Find(id);
    return pattern != nullptr ? *pattern : TargetPatternDefinition::default_instance();
}

// A range of 100 gives a reach of 150, so the square starts at -150 and has size 300, which ends
// it at 150.
TargetPatternDefinition TargetPatternDatabase::GetTargetPatternForRange(int32_t rangeInCentigrids) {
    constexpr int32_t kHalfCell = 50;
    const int32_t reach = rangeInCentigrids + kHalfCell;
    TargetPatternDefinition pattern;
    TargetArea& area = *pattern.MutableTargetAreas()->Add();
    area.MutablePositionInCentigrids()->SetX(-reach);
    area.MutablePositionInCentigrids()->SetZ(-reach);
    area.MutableSizeInCentigrids()->SetX(2 * reach);
    area.MutableSizeInCentigrids()->SetZ(2 * reach);
    return pattern;
}

}  // namespace TallowSimCoreLib::Game
