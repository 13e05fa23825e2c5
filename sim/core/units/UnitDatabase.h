#pragma once

#include "sim/core/runtime/UnitId.h"
#include "sim/database/IdTable.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game {

// Finds the definition of a unit by its id. Has all plants, zombies and obstacles that there can be in the
// battle.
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
