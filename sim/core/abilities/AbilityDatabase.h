#pragma once

#include <google/protobuf/repeated_ptr_field.h>

#include <unordered_map>

#include "sim/core/runtime/Namespaces.h"

class AbilityDefinition;

namespace TallowSimCoreLib::Game {

// Everything that units can do in a battle.
class AbilityDatabase {
  public:
    // Takes the place of what was there. Of two with the same id, the later one counts. The definitions are
    // pointed to, not copied.
    void SetAbilities(const google::protobuf::RepeatedPtrField<AbilityDefinition>& definitions);

    const AbilityDefinition* FindAbility(int32_t id) const;  // null if there is none

  private:
    std::unordered_map<int32_t, const AbilityDefinition*> _abilities;
};

}  // namespace TallowSimCoreLib::Game
