#include "sim/core/units/UnitDatabase.h"

#include <stdexcept>

#include "combat/schemas/shared/UnitDefinition.pb.h"

namespace TallowSimCoreLib::Game {

void UnitDatabase::SetDefinitions(const google::protobuf::RepeatedPtrField<UnitDefinition>& definitions) {
    _unitDefinitions.clear();
    for (const UnitDefinition& definition : definitions)
        if (!_unitDefinitions.emplace(definition.Id(), &definition).second)
            throw std::invalid_argument("two unit definitions with the id " +
                                        std::to_string(definition.Id()));
}

const UnitDefinition& UnitDatabase::GetUnitDefinition(UnitId id) const {
    auto found = _unitDefinitions.find(id.IntValue);
    if (found == _unitDefinitions.end()) throw MissingUnitDefinitionException(id);
    return *found->second;
}

}  // namespace TallowSimCoreLib::Game
