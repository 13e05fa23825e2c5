#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/AbilitiesComponent.proto.h"

namespace TallowSimCoreLib::Game {

// The abilities of a unit, in the order of its list:
//
//     for (auto [entry, ability] : UnitAbilities(unit)) ...
//
// Do not add or remove abilities during the loop.
class UnitAbilities {
  public:
    struct Item {
        AbilityEntry& Entry;
        GameEntity& Ability;
    };

    class Iterator {
      public:
        Iterator(const UnitAbilities& abilities, int place) : _abilities(abilities), _place(place) {}

        Item operator*() const { return _abilities[_place]; }
        void operator++() { ++_place; }
        bool operator!=(const Iterator& other) const { return _place != other._place; }

      private:
        const UnitAbilities& _abilities;
        int _place;
    };

    explicit UnitAbilities(GameEntity& unit)
        : _entries(*unit.Get<AbilitiesComponent>().MutableAbilities()), _abilities(unit.AbilityEntities) {}

    int Count() const { return _entries.size(); }
    Item operator[](int place) const { return {_entries[place], *_abilities[place]}; }

    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, Count()}; }

  private:
    google::protobuf::RepeatedPtrField<AbilityEntry>& _entries;
    const std::vector<GameEntity*>& _abilities;
};

}  // namespace TallowSimCoreLib::Game
