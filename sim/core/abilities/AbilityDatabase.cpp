#include "sim/core/abilities/AbilityDatabase.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"

namespace TallowSimCoreLib::Game {

void AbilityDatabase::SetAbilities(const google::protobuf::RepeatedPtrField<AbilityDefinition>& definitions) {
    _abilities = IdTable(definitions);
}

}  // namespace TallowSimCoreLib::Game
