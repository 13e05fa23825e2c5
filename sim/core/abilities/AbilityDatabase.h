#pragma once

#include "sim/core/runtime/Namespaces.h"
#include "sim/database/IdTable.h"

class AbilityDefinition;

namespace TallowSimCoreLib::Game {

// Everything that units can do in a battle.
class AbilityDatabase {
  public:
    // Takes the place of what was there. The definitions are pointed to, not copied.
    void SetAbilities(const google::protobuf::RepeatedPtrField<AbilityDefinition>& definitions);

    const AbilityDefinition* FindAbility(int32_t id) const { return _abilities.Find(id); }

  private:
    IdTable<AbilityDefinition> _abilities;
};

}  // namespace TallowSimCoreLib::Game
