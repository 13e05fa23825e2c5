#pragma once

#include <memory>
#include <string_view>

#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "sim/database/DatabaseTables.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game {

// Combat data that battles can be played with. It never changes: newer data is loaded beside it and replaces
// it whole, while battles that run go on with the data that they began with.
class CombatData {
  public:
    // From the binary form of a CombatDatabase. Null if no battle can be played with it; `faults` then tells
    // why. Otherwise what can't work is left out and told there.
    static std::shared_ptr<const CombatData> Load(std::string_view bytes, DataFaults& faults);

    // Keep the CombatData as long as any record of it is in use.
    const CompositeGameplayDatabase& Database() const { return *_composite; }
    const DatabaseTables& Tables() const { return _tables; }

  private:
    explicit CombatData(std::shared_ptr<const CombatDatabase> database);

    std::shared_ptr<const CompositeGameplayDatabase> _composite;  // keeps the database alive
    DatabaseTables _tables;
};

}  // namespace TallowSimCoreLib::Game
