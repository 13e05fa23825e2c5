#include "client/content/assets/ResourceHandle.h"

#include <algorithm>

#include "client/content/assets/AssetManager.h"
#include "engine/content/Operation.h"
#include "engine/fields/Assets.h"

namespace Tallow {

struct ResourceHandle::State {
    std::shared_ptr<Engine::Content::Operation> operation;  // null after the release
    std::weak_ptr<std::vector<ResourceCollection::Entry>> ownerCollection;
    bool isOriginal = true;
};

ResourceHandle::ResourceHandle(std::shared_ptr<Engine::Content::Operation> operation)
    : _state(std::make_shared<State>(State{std::move(operation)})) {}

bool ResourceHandle::IsValid() const { return _state && _state->operation && _state->operation->IsValid(); }

std::string ResourceHandle::Name() const {
    return IsValid() ? Resource()->name : std::string(InvalidHandleName);
}

std::shared_ptr<const Engine::Asset> ResourceHandle::Resource() const {
    return IsValid() ? _state->operation->GetAsset() : nullptr;
}

Engine::SceneObject* ResourceHandle::GO() const {
    return IsValid() ? _state->operation->Instance() : nullptr;
}

ResourceHandle ResourceHandle::Clone() const {
    if (!GO()) return {};
    ResourceHandle clone(_state->operation->Clone());
    clone._state->isOriginal = false;
    ResourceCollection owner;
    owner._entries = _state->ownerCollection.lock();
    if (owner._entries) owner.Add(Name(), clone);
    return clone;
}

std::vector<ResourceHandle> ResourceHandle::Clone(int count) const {
    std::vector<ResourceHandle> clones;
    while (GO() && int(clones.size()) < count)
        clones.push_back(Clone());
    return clones;
}

void ResourceHandle::Release() {
    if (!IsValid()) return;
    const bool isOriginal = _state->isOriginal;
    auto operation = std::move(_state->operation);
    if (isOriginal)
        Vantor::LocatablesAssets::AssetManager::ReleaseHandle(operation);
    else
        operation->Release();
}

namespace {

auto FindEntry(auto& entries, std::string_view key) {
    return std::ranges::find(entries, Engine::FoldAddress(key),
                             [](const auto& entry) { return Engine::FoldAddress(entry.first); });
}

}  // namespace

const std::vector<ResourceCollection::Entry>& ResourceCollection::Entries() const {
    static const std::vector<Entry> none;
    return _entries ? *_entries : none;
}

const std::vector<ResourceHandle>* ResourceCollection::TryGetValue(std::string_view key) const {
    auto found = FindEntry(Entries(), key);
    return found == end() ? nullptr : &found->second;
}

ResourceHandle ResourceCollection::GetFirst(std::string_view key) const {
    const auto* handles = TryGetValue(key);
    return handles ? handles->front() : ResourceHandle();
}

const std::vector<ResourceHandle>& ResourceCollection::operator[](std::string_view key) const {
    if (const auto* handles = TryGetValue(key)) return *handles;
    throw std::out_of_range("The collection has no " + std::string(key));
}

void ResourceCollection::Add(std::string_view key, const ResourceHandle& handle) {
    if (!_entries) _entries = std::make_shared<std::vector<Entry>>();
    auto found = FindEntry(*_entries, key);
    if (found == _entries->end()) found = _entries->insert(found, {std::string(key), {}});
    found->second.push_back(handle);
    if (handle._state) handle._state->ownerCollection = _entries;
}

void ResourceCollection::ReleaseAll() {
    if (!_entries) return;
    for (auto& [key, handles] : std::exchange(*_entries, {}))
        for (ResourceHandle& handle : handles)
            handle.Release();
}

ResourceCollection ResourceCollection::MergeCollections(ResourceCollection& a, ResourceCollection& b) {
    ResourceCollection merged;
    for (const ResourceCollection* source : {&a, &b})
        for (const auto& [key, handles] : *source)
            for (const ResourceHandle& handle : handles)
                merged.Add(key, handle);
    return a = b = merged;
}

}  // namespace Tallow
