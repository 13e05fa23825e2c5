#pragma once

#include "sim/core/runtime/Namespaces.h"
#include "sim/database/IdTable.h"

class AbilityDefinition;

namespace TallowSimCoreLib::Game {

// Finds the definition of an ability by its id.
class AbilityDatabase {
  public:
    // Replaces all abilities. Points to the definitions instead of copying them, so they must outlive this
    // object.
    void SetAbilities(const google::protobuf::RepeatedPtrField<AbilityDefinition>& definitions);

    const AbilityDefinition* FindAbility(int32_t id) const { return _abilities.Find(id); }

  private:
    IdTable<AbilityDefinition> _abilities;
};

}  // namespace TallowSimCoreLib::Game
