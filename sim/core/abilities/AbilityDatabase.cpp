#include "sim/core/abilities/AbilityDatabase.h"

#include "combat/schemas/shared/AbilityDefinition.pb.h"

namespace TallowSimCoreLib::Game {

void AbilityDatabase::SetAbilities(const google::protobuf::RepeatedPtrField<AbilityDefinition>& definitions) {
    _abilities.clear();
    for (const AbilityDefinition& definition : definitions)
        _abilities[definition.Id()] = &definition;
}

const AbilityDefinition* AbilityDatabase::FindAbility(int32_t id) const {
    const auto found = _abilities.find(id);
    return found != _abilities.end() ? found->second : nullptr;
}

}  // namespace TallowSimCoreLib::Game
