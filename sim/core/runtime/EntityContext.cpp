/*
 * Owns the entities and keeps the groups in step with their components. A destroyed entity waits
 * in a list of its own until ReuseDestroyedEntities moves it to the free list, from which
 * CreateEntity takes it. Returned components are pooled by index. Each group is registered under
 * the components that its matcher names, so a changed component updates just the groups that it
 * can concern.
 */
#include "sim/core/runtime/EntityContext.h"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace TallowSimCoreLib::Game {

GameEntity& EntityContext::CreateEntity() {
    if (_freeEntities.empty()) {
        const auto slot = static_cast<int32_t>(_entities.size());
        // A deque does not move its elements when it grows at the end, so pointers to existing
        // entities stay valid.
        _freeEntities.push_back(&_entities.emplace_back(GameEntity(*this, slot)));
    }
    GameEntity& entity = *_freeEntities.back();
    _freeEntities.pop_back();
    entity._isAlive = true;
    entity._creationIndex = _nextCreationIndex++;
    return entity;
}

void EntityContext::DestroyEntity(GameEntity& entity) {
    if (!entity._isAlive)
        throw std::logic_error("entity " + std::to_string(entity._creationIndex) + " is destroyed twice");

    entity._components.ForEach([&](int index) {
        for (Group* group : _groupsByComponent[index])
            group->Remove(entity);
        // A component can be in the mask without an instance, and then there is nothing to keep.
        if (entity._instances[index] != nullptr) ReturnComponent(index, std::move(entity._instances[index]));
    });
    // Cleared only after the loop, because the mask must not change while ForEach runs.
    entity._components = {};
    entity.Definition = nullptr;
    entity.AbilityDefinition = nullptr;
    entity.UnitEntity = nullptr;
    entity.AbilityEntities.clear();
    entity.MayHaveTimedModifiers = true;
    entity._isAlive = false;
    _destroyedEntities.push_back(&entity);
}

void EntityContext::ReuseDestroyedEntities() {
    _freeEntities.insert(_freeEntities.end(), _destroyedEntities.begin(), _destroyedEntities.end());
    _destroyedEntities.clear();
}

Group& EntityContext::GetGroup(const Matcher& matcher) {
    // An unordered_map does not move its elements, even when it rehashes, so the group pointers
    // stored below stay valid.
    const auto [place, isNew] = _groups.try_emplace(matcher, matcher);
    Group& group = place->second;
    if (!isNew) return group;
    (matcher.All | matcher.Any | matcher.None).ForEach([&](int index) {
        // Components in None count too, since adding or removing one can change whether an entity
        // matches.
        _groupsByComponent[index].push_back(&group);
    });

    for (GameEntity* entity : GetEntities())
        if (matcher.Matches(entity->_components)) group.Update(*entity);
    return group;
}

std::vector<GameEntity*> EntityContext::GetEntities() {
    std::vector<GameEntity*> entities;
    for (GameEntity& entity : _entities)
        if (entity._isAlive) entities.push_back(&entity);
    // Needed because slots are reused: an entity in slot 0 with creation index 5 is younger than
    // one in slot 1 with index 1.
    std::ranges::sort(entities, {}, &GameEntity::_creationIndex);
    return entities;
}

GameEntity* EntityContext::FindUniqueEntityAt(int index) {
    // The group is made at the first request and its pointer is kept, so later lookups need no
    // matcher.
    if (_uniqueGroups[index] == nullptr) {
        Matcher matcher;
        matcher.All.Set(index);
        _uniqueGroups[index] = &GetGroup(matcher);
    }
    return _uniqueGroups[index]->SingleEntity();
}

GameEntity& EntityContext::GetUniqueEntityAt(int index) {
    GameEntity* entity = FindUniqueEntityAt(index);
    if (entity == nullptr)
        throw std::logic_error("no entity has " + std::string(GameComponentsLookup::Get(index).Name));
    return *entity;
}

GameEntity& EntityContext::CreateUniqueEntityAt(int index) {
    if (FindUniqueEntityAt(index) != nullptr) {
        const std::string name(GameComponentsLookup::Get(index).Name);
        throw std::logic_error("Could not set " + name +
                               "!\nGame already has an entity with TallowSimCoreLib.Components." + name +
                               "Component!");
    }
    // The new entity is still empty, and FindUniqueEntityAt cannot find it until the caller adds
    // the component.
    return CreateEntity();
}

std::unique_ptr<google::protobuf::Message> EntityContext::TakeComponent(int index) {
    auto& spare = _spareComponents[index];
    if (spare.empty())
        return std::unique_ptr<google::protobuf::Message>(GameComponentsLookup::Get(index).Prototype->New());

    auto component = std::move(spare.back());
    spare.pop_back();
    component->Clear();  // cleared only now, because the code that removed it may still be reading it
    return component;
}

void EntityContext::ReturnComponent(int index, std::unique_ptr<google::protobuf::Message> component) {
    _spareComponents[index].push_back(std::move(component));
}

void EntityContext::UpdateGroups(GameEntity& entity, int changedComponent) {
    for (Group* group : _groupsByComponent[changedComponent])
        group->Update(entity);
}

}  // namespace TallowSimCoreLib::Game
