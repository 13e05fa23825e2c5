#pragma once

#include <google/protobuf/message.h>

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "sim/core/runtime/ComponentMask.h"
#include "sim/core/runtime/InstanceId.h"

class AbilityDefinition;
class UnitDefinition;

namespace TallowSimCoreLib::Game {

class EntityContext;

// An object in a battle, made of components. Each component is a generated message, and stays at its address
// until it is replaced or removed. A component without fields is a mark: Set<Mark>() adds it, and
// Set<Mark>(false) removes it.
class GameEntity {
  public:
    int32_t CreationIndex() const { return _creationIndex; }
    InstanceId Id() const;  // only for simulated objects (see SimObjects.h); throws for other entities
    bool IsAlive() const { return _isAlive; }
    const ComponentMask& Components() const { return _components; }
    // The index of the entity's memory, which is used again after the entity is destroyed.
    int32_t Slot() const { return _slot; }

    template <class Component>
    bool Has() const {
        return _components.Test(IndexOf<Component>());
    }
    template <class Component>
    Component& Get() {
        return static_cast<Component&>(GetAt(IndexOf<Component, false>()));
    }
    template <class Component>
    const Component& Get() const {
        return static_cast<const Component&>(GetAt(IndexOf<Component, false>()));
    }
    template <class Component>
    Component* Find() {
        return static_cast<Component*>(_instances[IndexOf<Component, false>()].get());
    }
    template <class Component>
    const Component* Find() const {
        return static_cast<const Component*>(_instances[IndexOf<Component, false>()].get());
    }

    // Add and Replace return a new component with every field at its default. If the entity already has the
    // component, Add throws, and Replace exchanges it. Replacing a component does not change the order of the
    // entities in a group, on which replays depend.
    template <class Component>
    Component& Add() {
        return static_cast<Component&>(*AddAt(IndexOf<Component, false>()));
    }
    template <class Component>
    Component& Replace() {
        return static_cast<Component&>(*ReplaceAt(IndexOf<Component, false>()));
    }
    template <class Component>
    Component& GetOrAdd() {
        return Has<Component>() ? Get<Component>() : Add<Component>();
    }

    // Removes the component. Throws if the entity does not have this component.
    template <class Component>
    void Remove() {
        RemoveAt(IndexOf<Component>());
    }
    template <class Component>
    void RemoveIfPresent() {
        if (Has<Component>()) Remove<Component>();
    }

    template <class Mark>
    void Set(bool isSet = true) {
        if (Has<Mark>() == isSet) return;
        if (isSet)
            AddAt(IndexOf<Mark, true>());
        else
            RemoveAt(IndexOf<Mark, true>());
    }

    // Has, Get, Add, Replace and Remove for the index of a component (see GameComponentsLookup.h), for code
    // that treats all components alike.
    bool HasAt(int index) const { return _components.Test(index); }
    google::protobuf::Message& GetAt(int index) const {
        if (_instances[index] == nullptr) FailToGet(index);
        return *_instances[index];
    }
    google::protobuf::Message* AddAt(int index);  // returns null for a mark, because a mark has no data
    google::protobuf::Message* ReplaceAt(int index);
    void RemoveAt(int index);

    // Data that belongs to a component but is not saved with it.
    const ::UnitDefinition* Definition = nullptr;            // set if the entity has UnitComponent
    const ::AbilityDefinition* AbilityDefinition = nullptr;  // set if the entity has AbilityComponent
    GameEntity* UnitEntity = nullptr;                        // the unit to which an ability belongs
    std::vector<GameEntity*> AbilityEntities;                // one for each entry of AbilitiesComponent
    bool MayHaveTimedModifiers = true;  // false after StatDurationSystem has found no timed modifier

  private:
    friend class EntityContext;

    GameEntity(EntityContext& context, int32_t slot) : _context(context), _slot(slot) {}

    template <class Component>
    static constexpr int IndexOf() {
        static_assert(GameComponentsLookup::IndexOf<Component> >= 0, "not in Components.inc");
        return GameComponentsLookup::IndexOf<Component>;
    }
    template <class Component, bool isMark>
    static constexpr int IndexOf() {
        static_assert(GameComponentsLookup::RoleOf<Component>.IsMark == isMark,
                      "marks have Set, other components Get, Add and Replace");
        return IndexOf<Component>();
    }

    [[noreturn]] void FailToGet(int index) const;

    EntityContext& _context;
    int32_t _slot;
    int32_t _creationIndex = 0;
    bool _isAlive = false;
    ComponentMask _components;
    std::array<std::unique_ptr<google::protobuf::Message>, GameComponentsLookup::TotalComponents> _instances;
};

}  // namespace TallowSimCoreLib::Game
