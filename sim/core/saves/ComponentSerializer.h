#pragma once

#include <google/protobuf/repeated_ptr_field.h>

#include "sim/core/runtime/GameContext.h"

class SerializedComponent;

namespace TallowSimCoreLib::Game {

using SerializedComponents = google::protobuf::RepeatedPtrField<SerializedComponent>;

// Entities as a saved battle keeps them: component by component, each with its save id.
namespace ComponentSerializer {

void SerializeComponents(const GameEntity& entity, const ComponentMask& leftOut, SerializedComponents& saved);

}  // namespace ComponentSerializer

namespace SimObjectDeserializer {

// A new entity, which nobody can find by its id yet. Throws if the components are damaged or unknown; `id`
// only serves to tell whose.
GameEntity& Deserialize(EntityContext& context, InstanceId id, const SerializedComponents& saved);

}  // namespace SimObjectDeserializer

}  // namespace TallowSimCoreLib::Game
