#pragma once

#include <google/protobuf/repeated_ptr_field.h>

#include <unordered_map>

#include "sim/core/runtime/UnitId.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game {

// Every plant, zombie and obstacle that there can be in a battle.
class UnitDatabase {
  public:
    // Takes the place of what was there. The definitions are pointed to, not copied.
    void SetDefinitions(const google::protobuf::RepeatedPtrField<UnitDefinition>& definitions);

    const UnitDefinition& GetUnitDefinition(UnitId id) const;  // throws if there is none

  private:
    std::unordered_map<int32_t, const UnitDefinition*> _unitDefinitions;
};

}  // namespace TallowSimCoreLib::Game
