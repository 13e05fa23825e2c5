#include "sim/core/units/UnitDatabase.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace TallowSimCoreLib::Game {

void UnitDatabase::SetDefinitions(const google::protobuf::RepeatedPtrField<UnitDefinition>& definitions) {
    _unitDefinitions = IdTable(definitions);
}

const UnitDefinition& UnitDatabase::GetUnitDefinition(UnitId id) const {
    if (const UnitDefinition* definition = _unitDefinitions.Find(id)) return *definition;
    throw MissingUnitDefinitionException(id);
}

}  // namespace TallowSimCoreLib::Game
