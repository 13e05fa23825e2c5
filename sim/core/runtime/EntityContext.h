#pragma once

#include <deque>
#include <memory>
#include <unordered_map>
#include <vector>

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/Group.h"

namespace TallowSimCoreLib::Game {

// All entities of a battle and their groups. Keeps removed components, so that entities can use them again.
class EntityContext {
  public:
    EntityContext() = default;
    EntityContext(const EntityContext&) = delete;
    EntityContext& operator=(const EntityContext&) = delete;

    GameEntity& CreateEntity();
    void DestroyEntity(GameEntity& entity);

    // The creation index of the next entity. SimObjects::CreateSimObject also uses it as the id of the new
    // object. So after a battle was restored, the index is higher than all ids from the save.
    int32_t NextCreationIndex() const { return _nextCreationIndex; }
    void SetNextCreationIndex(int32_t index) { _nextCreationIndex = index; }

    Group& GetGroup(const Matcher& matcher);
    std::vector<GameEntity*> GetEntities();  // only living entities, in the order of their creation

    // Makes the memory of destroyed entities available to new ones. Called between two ticks, so that during
    // a tick a pointer to a destroyed entity stays valid and IsAlive tells that it is destroyed.
    void ReuseDestroyedEntities();

    // These functions are for unique components: at most one entity has such a component, and usually it has
    // no other components. FindUniqueEntity returns null if there is no such entity.
    template <class Component>
    GameEntity* FindUniqueEntity() {
        return FindUniqueEntityAt(UniqueIndexOf<Component>());
    }
    template <class Component>
    bool HasUnique() {
        return FindUniqueEntity<Component>() != nullptr;
    }
    template <class Component>
    Component* FindUnique() {
        GameEntity* entity = FindUniqueEntity<Component>();
        return entity != nullptr ? &entity->Get<Component>() : nullptr;
    }
    template <class Component>
    Component& Unique() {
        return static_cast<Component&>(
            GetUniqueEntityAt(UniqueIndexOf<Component>()).template Get<Component>());
    }
    template <class Component>
    Component& SetUnique() {  // throws if an entity already has the component
        return CreateUniqueEntityAt(UniqueIndexOf<Component>()).template Add<Component>();
    }
    template <class Component>
    Component& ReplaceUnique() {
        GameEntity* entity = FindUniqueEntity<Component>();
        return entity != nullptr ? entity->Replace<Component>() : SetUnique<Component>();
    }
    template <class Component>
    void RemoveUnique() {
        DestroyEntity(GetUniqueEntityAt(UniqueIndexOf<Component>()));
    }
    template <class Mark>
    void SetUniqueMark(bool isSet) {
        if (HasUnique<Mark>() == isSet) return;
        if (isSet)
            CreateUniqueEntityAt(UniqueIndexOf<Mark>()).template Set<Mark>();
        else
            RemoveUnique<Mark>();
    }

  private:
    friend class GameEntity;

    template <class Component>
    static constexpr int UniqueIndexOf() {
        static_assert(GameComponentsLookup::RoleOf<Component>.IsUnique, "not a unique component");
        return GameComponentsLookup::IndexOf<Component>;
    }
    GameEntity* FindUniqueEntityAt(int index);
    GameEntity& GetUniqueEntityAt(int index);
    GameEntity& CreateUniqueEntityAt(int index);

    std::unique_ptr<google::protobuf::Message> TakeComponent(int index);
    void ReturnComponent(int index, std::unique_ptr<google::protobuf::Message> component);
    void UpdateGroups(GameEntity& entity, int changedComponent);

    template <class T>
    using ByComponent = std::array<T, GameComponentsLookup::TotalComponents>;

    int32_t _nextCreationIndex = 0;
    std::deque<GameEntity> _entities;  // indexed by GameEntity::Slot
    std::vector<GameEntity*> _freeEntities;
    std::vector<GameEntity*> _destroyedEntities;

    struct MatcherHash {
        size_t operator()(const Matcher& matcher) const noexcept {
            return matcher.All.Hash() * 7 + matcher.Any.Hash() * 3 + matcher.None.Hash();
        }
    };
    std::unordered_map<Matcher, Group, MatcherHash> _groups;
    ByComponent<std::vector<Group*>> _groupsByComponent;  // the groups whose matcher names the component
    ByComponent<Group*> _uniqueGroups{};
    ByComponent<std::vector<std::unique_ptr<google::protobuf::Message>>> _spareComponents;
};

}  // namespace TallowSimCoreLib::Game
