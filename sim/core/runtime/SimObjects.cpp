/*
 * Keeps the map from ids to entities in step with the creation and destruction of simulated
 * objects.
 */
#include "sim/core/runtime/SimObjects.h"

#include <stdexcept>

#include "sim/core/runtime/EntityContext.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

GameEntity& SimObjects::CreateSimObject() {
    GameEntity& entity = _context.CreateEntity();
    // The id must be set before AddSimObject, which reads it from the entity to use as the key.
    entity.Add<SimObjectComponent>().SetInstanceId(entity.CreationIndex());
    AddSimObject(entity);
    return entity;
}

void SimObjects::AddSimObject(GameEntity& entity) {
    const int32_t id = entity.Id();
    if (!_simObjectMap.emplace(id, &entity).second)
        throw std::logic_error("two simulated objects with the id " + std::to_string(id));
}

void SimObjects::DestroySimObject(GameEntity& entity) {
    // The id is read from the entity, so the map entry is erased before the entity is destroyed.
    _simObjectMap.erase(entity.Id());
    _context.DestroyEntity(entity);
}

GameEntity* SimObjects::FindSimObject(InstanceId id) const {
    auto found = _simObjectMap.find(id.IntValue);
    return found != _simObjectMap.end() ? found->second : nullptr;
}

}  // namespace TallowSimCoreLib::Game
