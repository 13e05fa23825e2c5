#pragma once

#include <google/protobuf/repeated_ptr_field.h>

#include "sim/core/runtime/Namespaces.h"
#include "sim/database/IdTable.h"

class TargetPatternDefinition;

namespace TallowSimCoreLib::Game {

// Finds target patterns by id. A target pattern is a list of areas around a unit, in which its abilities look
// for targets.
class TargetPatternDatabase {
  public:
    // Replaces all patterns. If two have the same id, the later one counts. Points to the definitions, so
    // they must outlive this object.
    void SetPatterns(const google::protobuf::RepeatedPtrField<TargetPatternDefinition>& patterns);

    const TargetPatternDefinition& GetPattern(int32_t id) const;  // an empty pattern if the id is unknown

    // Returns a pattern with a single area: a square around the source that reaches half a cell beyond the
    // range.
    static TargetPatternDefinition GetTargetPatternForRange(int32_t rangeInCentigrids);

  private:
    IdTable<TargetPatternDefinition> _patterns;
};

}  // namespace TallowSimCoreLib::Game
