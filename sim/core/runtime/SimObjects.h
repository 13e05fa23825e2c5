#pragma once

#include <unordered_map>

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

// The entities that others name by an id: units, cells, projectiles, abilities and the like. An id is the
// creation index of its entity, so that ids rise with gaps and are never given twice. It is all that a
// component, an event, an input or a saved battle knows of another entity, and whoever looks one up may find
// that it is gone.
class SimObjects {
  public:
    explicit SimObjects(EntityContext& context) : _context(context) {}

    GameEntity& CreateSimObject();
    void AddSimObject(GameEntity& entity);  // one with an id already: from a saved battle
    void DestroySimObject(GameEntity& entity);

    GameEntity* FindSimObject(InstanceId id) const;  // null if there is none

  private:
    EntityContext& _context;
    std::unordered_map<int32_t, GameEntity*> _simObjectMap;
};

}  // namespace TallowSimCoreLib::Game
