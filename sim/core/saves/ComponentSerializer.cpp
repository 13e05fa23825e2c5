/*
 * Converts one entity to and from the list of components in a save. Saving writes the save id of a
 * component and its data; loading finds the component by that id and parses the data into a new
 * entity. Both directions rely on GameComponentsLookup, because saves hold save ids and entities
 * are addressed by index.
 */
#include "sim/core/saves/ComponentSerializer.h"

#include <stdexcept>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/database/Serialization.h"

namespace TallowSimCoreLib::Game {

void ComponentSerializer::SerializeComponents(const GameEntity& entity, const ComponentMask& leftOut,
                                              SerializedComponents& saved) {
    // This count includes the components in leftOut, so the reserved size is an upper bound.
    int count = 0;
    entity.Components().ForEach([&](int) { ++count; });
    saved.Reserve(count);
    entity.Components().ForEach([&](int index) {
        if (leftOut.Test(index)) return;
        const ComponentInfo& component = GameComponentsLookup::Get(index);
        SerializedComponent& entry = *saved.Add();
        entry.SetComponentId(component.SaveId);
        // A mark is saved by its id alone, since its presence is the whole information.
        if (!component.Role.IsMark) Serialize(entity.GetAt(index), *entry.mutable_data());
    });
}

GameEntity& SimObjectDeserializer::Deserialize(EntityContext& context, InstanceId id,
                                               const SerializedComponents& saved) {
    auto fail = [id](const std::string& problem) {
        throw std::invalid_argument("The saved object " + std::to_string(id) + " " + problem);
    };
    GameEntity& entity = context.CreateEntity();
    for (const SerializedComponent& entry : saved) {
        const int index = GameComponentsLookup::FindBySaveId(entry.ComponentId());
        if (index < 0) fail("has the unknown component " + std::to_string(entry.ComponentId()));
        const std::string name(GameComponentsLookup::Get(index).Name);
        // This has to come before AddAt, which makes HasAt true.
        if (entity.HasAt(index)) fail("has " + name + " twice");
        google::protobuf::Message* component = entity.AddAt(index);
        if (component != nullptr && !component->ParseFromString(entry.Data())) fail("has a damaged " + name);
    }
    return entity;
}

}  // namespace TallowSimCoreLib::Game
