#pragma once

#include <memory>
#include <string_view>

#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "sim/database/DatabaseTables.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game {

// Combat data that battles can be played with. It never changes: newer data is loaded into a new object, and
// running battles keep the object that they started with.
class CombatData {
  public:
    // Loads a serialized CombatDatabase, and leaves out what is faulty. Returns null if no battle can be
    // played with the data at all. `faults` lists what is wrong in either case.
    static std::shared_ptr<const CombatData> Load(std::string_view bytes, DataFaults& faults);

    // Keep the CombatData as long as any record of it is in use.
    const CompositeGameplayDatabase& Database() const { return *_composite; }
    const DatabaseTables& Tables() const { return _tables; }

  private:
    explicit CombatData(std::shared_ptr<const CombatDatabase> database);

    std::shared_ptr<const CompositeGameplayDatabase> _composite;  // also keeps the CombatDatabase alive
    DatabaseTables _tables;
};

}  // namespace TallowSimCoreLib::Game
