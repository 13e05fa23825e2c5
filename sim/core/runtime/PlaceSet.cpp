/*
 * Gives each member a place in _places, while _placeOf leads from an entity's slot to its place,
 * or to -1. Freed places are used again, the latest first, so the places depend only on the
 * sequence of additions and removals.
 */
#include "sim/core/runtime/PlaceSet.h"

#include "sim/core/runtime/GameEntity.h"

namespace TallowSimCoreLib::Game {

bool PlaceSet::Contains(const GameEntity& entity) const {
    const size_t slot = entity.Slot();
    return slot < _placeOf.size() && _placeOf[slot] >= 0;
}

bool PlaceSet::Add(GameEntity& entity) {
    if (Contains(entity)) return false;

    int32_t place;
    if (_freed.empty()) {
        place = static_cast<int32_t>(_places.size());
        _places.push_back(&entity);
    } else {
        place = _freed.back();
        _freed.pop_back();
        _places[place] = &entity;
    }

    const size_t slot = entity.Slot();
    // New entries start at -1, so slots that were skipped do not count as members.
    if (slot >= _placeOf.size()) _placeOf.resize(slot + 1, -1);
    _placeOf[slot] = place;
    return true;
}

bool PlaceSet::Remove(GameEntity& entity) {
    if (!Contains(entity)) return false;

    const int32_t place = _placeOf[entity.Slot()];
    _placeOf[entity.Slot()] = -1;
    _places[place] = nullptr;
    _freed.push_back(place);
    // Forgets the freed places, so an emptied set fills up from place 0 again, whatever the order
    // of the removals.
    if (IsEmpty()) Clear();
    return true;
}

void PlaceSet::Clear() {
    // Entities removed earlier have left null here, and their entries are -1 already.
    for (const GameEntity* entity : _places)
        if (entity != nullptr) _placeOf[entity->Slot()] = -1;
    _places.clear();
    _freed.clear();
}

void PlaceSet::AppendTo(std::vector<GameEntity*>& list) const {
    ForEach([&](GameEntity& entity) { list.push_back(&entity); });
}

}  // namespace TallowSimCoreLib::Game
