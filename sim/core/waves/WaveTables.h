#pragma once

#include <google/protobuf/repeated_ptr_field.h>

#include "sim/core/runtime/Namespaces.h"
#include "sim/database/IdTable.h"

class LaneSelectionTagDefinition;
class UnitDropTableDefinition;

namespace TallowSimCoreLib::Game {

// Finds drop tables by id. A drop table lists the items that a unit can drop when it dies.
class DropTableDatabase {
  public:
    void SetData(const google::protobuf::RepeatedPtrField<UnitDropTableDefinition>& dropTables);
    const UnitDropTableDefinition* FindDropTable(int32_t id) const { return _dropTables.Find(id); }

  private:
    IdTable<UnitDropTableDefinition> _dropTables;
};

// Knows which tags each kind of unit has. A wave can choose a lane by the number of units there that have a
// certain tag.
class LaneSelectionTagDatabase {
  public:
    void SetData(const google::protobuf::RepeatedPtrField<LaneSelectionTagDefinition>& tags);
    bool UnitHasTag(int32_t unitId, int32_t tagId) const;

  private:
    IdTable<LaneSelectionTagDefinition> _tags;
};

}  // namespace TallowSimCoreLib::Game
