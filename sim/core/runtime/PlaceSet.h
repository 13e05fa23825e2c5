#pragma once

#include <cstdint>
#include <vector>

namespace TallowSimCoreLib::Game {

class GameEntity;

// A set of entities that is walked by place. A newcomer takes the place that was freed last, or else a new
// one at the end, and an emptied set starts afresh: battles replay only if everything is walked in this
// order.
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
    std::vector<GameEntity*> _places;  // null where a member left
    std::vector<int32_t> _freed;       // the places without a member, freed last at the back
    std::vector<int32_t> _placeOf;     // by the entity's slot; -1 for one that is not in
};

}  // namespace TallowSimCoreLib::Game
