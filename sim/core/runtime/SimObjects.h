#pragma once

#include <unordered_map>

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

// Simulated objects are the entities that have an id: units, cells, projectiles, abilities and others. A new
// object gets its creation index as its id, and an object from a save keeps its old id. So ids rise with gaps
// and are never used again. Components, events, inputs and saved battles hold the ids of objects, but never
// pointers to them. FindSimObject returns null if the object has been destroyed.
class SimObjects {
  public:
    explicit SimObjects(EntityContext& context) : _context(context) {}

    GameEntity& CreateSimObject();
    // Adds an entity that already has its id, because it was restored from a save.
    void AddSimObject(GameEntity& entity);
    void DestroySimObject(GameEntity& entity);

    GameEntity* FindSimObject(InstanceId id) const;

  private:
    EntityContext& _context;
    std::unordered_map<int32_t, GameEntity*> _simObjectMap;
};

}  // namespace TallowSimCoreLib::Game
