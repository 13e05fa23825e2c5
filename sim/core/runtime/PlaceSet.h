#pragma once

#include <cstdint>
#include <vector>

namespace TallowSimCoreLib::Game {

class GameEntity;

// A set of entities in a fixed order, on which replays depend. A removed member leaves a gap. A new member
// fills the latest gap, or is added at the end if there is no gap. When the last member is removed, all gaps
// are forgotten.
class PlaceSet {
  public:
    bool Contains(const GameEntity& entity) const;
    bool Add(GameEntity& entity);     // false if the entity is already a member
    bool Remove(GameEntity& entity);  // false if the entity is not a member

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
    std::vector<GameEntity*> _places;  // null: a gap
    std::vector<int32_t> _freed;       // the indices of the gaps in _places; the latest gap is at the end
    std::vector<int32_t> _placeOf;     // each entity's index in _places, or -1; indexed by GameEntity::Slot
};

}  // namespace TallowSimCoreLib::Game
