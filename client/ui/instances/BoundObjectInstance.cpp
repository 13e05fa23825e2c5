#include "client/ui/instances/BoundObjectInstance.h"

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/containers/RelativeBindingContainer.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

using Engine::Include;
using Engine::SceneObject;

AUTHORED(HardBoundObjectInstance);
AUTHORED(SoftBoundObjectInstance);

namespace {

template <class T>
T* FindLastOnObjectNamed(const SceneObject& root, const std::string& name) {
    T* found = nullptr;
    for (T* component : root.GetAllBelow<T>(Include::Inactive))
        if (component->Object().Name() == name) found = component;
    return found;
}

std::optional<UIDataKeyRoot> KeyAt(const BinderMappingEntry& entry, size_t index) {
    return index < entry.BinderKeys.size() ? UIDataKeyRoot::GetDataKeyFromString(entry.BinderKeys[index])
                                           : std::nullopt;
}

}  // namespace

void BoundObjectInstance::ApplyBindingKeys(const SceneObject& instance,
                                           const std::vector<BinderMappingEntry>& mappings) {
    for (const BinderMappingEntry& entry : mappings) {
        if (!entry.Override) continue;
        if (auto* binder = FindLastOnObjectNamed<SmartBinderBase>(instance, entry.BinderName)) {
            for (size_t index = 0; index < binder->GetDataKeys().size(); ++index)
                if (const auto key = KeyAt(entry, index)) binder->GetDataKeys()[index].Override(*key);
        } else if (auto* container =
                       FindLastOnObjectNamed<RelativeBindingContainer>(instance, entry.BinderName)) {
            if (const auto key = KeyAt(entry, 0)) container->Override(*key);
        }
    }
}

void BoundObjectInstance::SetPrefabInstance(SceneObject& instance) {
    _instance = instance;
    instance.SetParent(&Object());
    ApplyBindingKeys(instance, _mapping);
    // Binds the instance anew, because an instance from the asset cache still has the bindings of its last
    // use.
    for (IBindingContainer* container : instance.GetAllBelow<IBindingContainer>(Include::Inactive))
        container->GetBindingContainerImplementation().Reorient();
    for (SmartBinderBase* binder : instance.GetAllBelow<SmartBinderBase>(Include::Inactive)) {
        binder->Unbind();
        binder->Reorient();
    }
    instance.SetActive(true);
    PrefabInstantiated(instance);
}

void HardBoundObjectInstance::LoadPrefab() {
    if (_prefab) SetPrefabInstance(*Instantiate(*_prefab, &Object(), false));
}

void HardBoundObjectInstance::UnloadPrefab() {
    if (SceneObject* instance = std::exchange(_instance, nullptr)) DestroyNow(*instance);
}

INJECT_FIELDS(SoftBoundObjectInstance, BoundObjectInstance, _assetLoader)

void SoftBoundObjectInstance::OnStart() { PoolableBehaviourUtils::RegisterToParentPoolableRoot(*this, this); }

void SoftBoundObjectInstance::OnEnabled() {
    if (!_loader) LoadPrefab();
}

void SoftBoundObjectInstance::LoadPrefab() {
    auto onLoaded = [this](ResourceHandle handle) {
        if (handle.GO()) SetPrefabInstance(*handle.GO());
    };
    _loader.emplace(_assetLoader).LoadAsset(_prefabID, {this, onLoaded}, false);
}

void SoftBoundObjectInstance::UnloadPrefab() {
    _instance = nullptr;
    if (_loader) _loader->CancelAndReleaseAll();
    _loader.reset();
}

}  // namespace Tallow
