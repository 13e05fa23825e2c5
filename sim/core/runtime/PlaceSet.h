#pragma once

#include <cstdint>
#include <vector>

namespace TallowSimCoreLib::Game {

class GameEntity;

// A set of entities that keeps them in a fixed order, by place. A new member gets the place that was freed
// last, or a new place at the end if none is free. When the last member is removed, the set starts again with
// its first place. Replays depend on this order.
class PlaceSet {
  public:
    bool Contains(const GameEntity& entity) const;
    bool Add(GameEntity& entity);     // false if it was in already
    bool Remove(GameEntity& entity);  // false if it was not in

    int Count() const { return static_cast<int>(_places.size() - _freed.size()); }
    bool IsEmpty() const { return Count() == 0; }
    void Clear();

    template <class Visit>
    void ForEach(Visit visit) const {
        for (GameEntity* entity : _places)
            if (entity != nullptr) visit(*entity);
    }
    template <class Test>
    GameEntity* FindFirst(Test isWanted) const {
        for (GameEntity* entity : _places)
            if (entity != nullptr && isWanted(*entity)) return entity;
        return nullptr;
    }
    void AppendTo(std::vector<GameEntity*>& list) const;

  private:
    std::vector<GameEntity*> _places;  // null where a member was removed
    std::vector<int32_t> _freed;       // the places that are null; the one that was freed last is at the end
    std::vector<int32_t> _placeOf;     // indexed by GameEntity::Slot; -1 for an entity that is not a member
};

}  // namespace TallowSimCoreLib::Game
