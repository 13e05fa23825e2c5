/*
 * Keeps a group's members in step with its entities' components. Update and Remove change only the
 * set and note that it changed. CurrentMembers refills a list when one is next needed, so many
 * changes in a row cost one refill.
 */
#include "sim/core/runtime/Group.h"

#include <algorithm>
#include <stdexcept>

namespace TallowSimCoreLib::Game {

GameEntity* Group::SingleEntity() {
    if (_set.Count() > 1) throw std::logic_error("more than one entity where there may be a single one");
    return IsEmpty() ? nullptr : CurrentMembers().Entities.front();
}

void Group::Update(GameEntity& entity) {
    // Add and Remove return false if the membership stays as it was, and then the current list
    // remains valid.
    if (_matcher.Matches(entity.Components()) ? _set.Add(entity) : _set.Remove(entity)) _hasChanged = true;
}

void Group::Remove(GameEntity& entity) {
    if (_set.Remove(entity)) _hasChanged = true;
}

Group::Members& Group::CurrentMembers() {
    if (_hasChanged) {
        // A list that a loop is still using must not change, so fill a list that no loop uses.
        auto free =
            std::find_if(_members.begin(), _members.end(), [](auto& list) { return list->OpenWalks == 0; });
        // The list to fill must end up last. Open walks keep valid references, because only the
        // pointers move.
        if (free == _members.end())
            _members.push_back(std::make_unique<Members>());
        else
            std::swap(*free, _members.back());

        _members.back()->Entities.clear();
        _set.AppendTo(_members.back()->Entities);
        _hasChanged = false;
    }
    return *_members.back();
}

}  // namespace TallowSimCoreLib::Game
