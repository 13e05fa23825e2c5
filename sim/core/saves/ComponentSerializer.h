#pragma once

#include <google/protobuf/repeated_ptr_field.h>

#include "sim/core/runtime/GameContext.h"

class SerializedComponent;

namespace TallowSimCoreLib::Game {

using SerializedComponents = google::protobuf::RepeatedPtrField<SerializedComponent>;

// Writes entities in the form in which they are saved: as a list of components, each with its save id.
namespace ComponentSerializer {

void SerializeComponents(const GameEntity& entity, const ComponentMask& leftOut, SerializedComponents& saved);

}  // namespace ComponentSerializer

namespace SimObjectDeserializer {

// Creates an entity, but does not add it to SimObjects. Throws if a component is damaged or unknown. `id` is
// only used in the text of the error.
GameEntity& Deserialize(EntityContext& context, InstanceId id, const SerializedComponents& saved);

}  // namespace SimObjectDeserializer

}  // namespace TallowSimCoreLib::Game
