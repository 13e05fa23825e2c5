#pragma once

#include <google/protobuf/message.h>

#include <string>

namespace TallowSimCoreLib::Game {

class AbilityDatabase;
class UnitDatabase;

// The units, abilities and stats that a saved component will bring into play later, as a shot does on impact.
namespace SavedReferences {

// The field and the value of the first that the battle does not know. Empty if it knows all.
std::string FindUnknown(const google::protobuf::Message& component, const UnitDatabase& units,
                        const AbilityDatabase& abilities);

}  // namespace SavedReferences

}  // namespace TallowSimCoreLib::Game
