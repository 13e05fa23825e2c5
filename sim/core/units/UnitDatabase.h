#pragma once

#include "sim/core/runtime/UnitId.h"
#include "sim/database/IdTable.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game {

// Every plant, zombie and obstacle that there can be in a battle.
class UnitDatabase {
  public:
    // Replaces all definitions. Points to them instead of copying them, so they must outlive this object.
    void SetDefinitions(const google::protobuf::RepeatedPtrField<UnitDefinition>& definitions);

    const UnitDefinition& GetUnitDefinition(UnitId id) const;  // throws if the id is unknown
    const UnitDefinition* FindUnitDefinition(UnitId id) const { return _unitDefinitions.Find(id); }

  private:
    IdTable<UnitDefinition> _unitDefinitions;
};

}  // namespace TallowSimCoreLib::Game
