#pragma once

#include <google/protobuf/message.h>

#include <string>

namespace TallowSimCoreLib::Game {

class AbilityDatabase;
class UnitDatabase;

// Saved components refer to units, abilities and stats that will be used later, for example when a projectile
// hits. FindUnknown checks that all of them exist.
namespace SavedReferences {

// Returns the field and the value of the first reference to something that the battle does not have, or an
// empty string if there is no such reference.
std::string FindUnknown(const google::protobuf::Message& component, const UnitDatabase& units,
                        const AbilityDatabase& abilities);

}  // namespace SavedReferences

}  // namespace TallowSimCoreLib::Game
