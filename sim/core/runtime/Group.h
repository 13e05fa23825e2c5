#pragma once

#include <memory>
#include <vector>

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/Matcher.h"
#include "sim/core/runtime/PlaceSet.h"

namespace TallowSimCoreLib::Game {

// All living entities that match a matcher. The group is always up to date. A loop over it visits the
// entities that were members when the loop began, but skips those that have been destroyed since. The order
// is always the same in replays (see PlaceSet).
//
//     for (GameEntity& unit : group) ...
class Group {
    struct Members {
        std::vector<GameEntity*> Entities;
        int OpenWalks = 0;
    };

  public:
    struct End {};

    class Walk {
      public:
        explicit Walk(Members& members) : _members(members) {
            ++_members.OpenWalks;
            SkipDestroyed();
        }
        ~Walk() { --_members.OpenWalks; }
        Walk(const Walk&) = delete;
        Walk& operator=(const Walk&) = delete;

        GameEntity& operator*() const { return *_members.Entities[_next]; }
        void operator++() {
            ++_next;
            SkipDestroyed();
        }
        bool operator!=(End) const { return _next < _members.Entities.size(); }

      private:
        void SkipDestroyed() {
            while (_next < _members.Entities.size() && !_members.Entities[_next]->IsAlive())
                ++_next;
        }

        Members& _members;
        size_t _next = 0;
    };

    explicit Group(const Matcher& matcher) : _matcher(matcher) {}

    const Matcher& GetMatcher() const { return _matcher; }
    int Count() const { return _set.Count(); }
    bool IsEmpty() const { return _set.IsEmpty(); }
    bool Contains(const GameEntity& entity) const { return _set.Contains(entity); }

    GameEntity* SingleEntity();  // null if the group is empty; throws if it has several members

    Walk begin() { return Walk(CurrentMembers()); }
    End end() const { return {}; }

    void Update(GameEntity& entity);  // adds or removes the entity, depending on its components
    void Remove(GameEntity& entity);

  private:
    Members& CurrentMembers();

    Matcher _matcher;
    PlaceSet _set;
    bool _hasChanged = true;  // _set has changed since _members.back() was filled
    // The last list is the current one. Loops that began earlier may still use the other lists.
    std::vector<std::unique_ptr<Members>> _members;
};

}  // namespace TallowSimCoreLib::Game
