/*
 * Changes which components an entity has, by component index. The instances, the mask and the
 * context's groups must agree, so adding and removing settle the instance and the mask first and
 * tell the context last. Replacing a component that is present leaves the mask alone and needs no
 * group update.
 */
#include "sim/core/runtime/GameEntity.h"

#include <stdexcept>
#include <string>

#include "sim/core/runtime/EntityContext.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

[[noreturn]] void Fail(const GameEntity& entity, int index, const char* complaint) {
    throw std::logic_error("entity " + std::to_string(entity.CreationIndex()) + " " + complaint + " " +
                           std::string(GameComponentsLookup::Get(index).Name));
}

}  // namespace

InstanceId GameEntity::Id() const { return Get<SimObjectComponent>().InstanceId(); }

void GameEntity::FailToGet(int index) const { Fail(*this, index, "does not have"); }

google::protobuf::Message* GameEntity::AddAt(int index) {
    if (!_isAlive) Fail(*this, index, "is destroyed and cannot get");
    if (HasAt(index)) Fail(*this, index, "already has");

    // A mark gets no instance, so AddAt returns null for it and only the mask shows that it is
    // set.
    if (!GameComponentsLookup::Get(index).Role.IsMark) _instances[index] = _context.TakeComponent(index);
    _components.Set(index);
    _context.UpdateGroups(*this, index);
    return _instances[index].get();
}

google::protobuf::Message* GameEntity::ReplaceAt(int index) {
    if (!HasAt(index)) return AddAt(index);

    // The new component is taken while the old one is still held, so the context cannot hand out
    // the same object again.
    auto old = std::exchange(_instances[index], _context.TakeComponent(index));
    _context.ReturnComponent(index, std::move(old));
    return _instances[index].get();
}

void GameEntity::RemoveAt(int index) {
    if (!HasAt(index)) Fail(*this, index, "does not have");

    if (_instances[index] != nullptr) _context.ReturnComponent(index, std::move(_instances[index]));
    _components.Reset(index);
    _context.UpdateGroups(*this, index);
}

}  // namespace TallowSimCoreLib::Game
