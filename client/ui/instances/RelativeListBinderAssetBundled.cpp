#include "client/ui/instances/RelativeListBinderAssetBundled.h"

#include "client/foundation/log/TallowLog.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(RelativeListBinderAssetBundled);
INJECT_FIELDS(RelativeListBinderAssetBundled, RelativeListBinderBase, _assetLoader, _assetMemoryMonitor)

void RelativeListBinderAssetBundled::OnStart() {
    PoolableBehaviourUtils::RegisterToParentPoolableRoot(*this, this);
    RelativeListBinderBase::OnStart();
}

void RelativeListBinderAssetBundled::OnEnabled() {
    RequestTemplate();
    RelativeListBinderBase::OnEnabled();
}

void RelativeListBinderAssetBundled::OnDestroyed() {
    ReleaseTemplate();
    RelativeListBinderBase::OnDestroyed();
}

// Releases the template, and destroys its clones with it, because the memory monitor counts them as a part of
// the template.
void RelativeListBinderAssetBundled::OnReleaseToPool() {
    Clear();
    ReleaseTemplate();
    if (_waitingRoom) DestroyNow(*_waitingRoom);
}

void RelativeListBinderAssetBundled::RequestTemplate() {
    if (!_loader) _loader.emplace(_assetLoader);
    if (_itemPool || _loader->IsLoadingAsset()) return;
    _loader->LoadAsset(_prefabID, {this, &RelativeListBinderAssetBundled::ResourceLoadRequestComplete},
                       false);
}

void RelativeListBinderAssetBundled::ResourceLoadRequestComplete(ResourceHandle handle) {
    if (!handle.GO())
        return TallowLog::Error(LogCategory::Ui,
                                "Relative List Binder: Template not found! (" + _prefabID + ")");
    _waitingRoom = Engine::SceneObject::Create(_prefabID + " [Template]", &PoolObject(), false);
    handle.GO()->SetParent(_waitingRoom);
    _itemPool.emplace(*handle.GO(), *_assetMemoryMonitor,
                      PoolOptions{.initialPoolSize = _initialPoolSize,
                                  .allocationSize = 1,
                                  .container = _waitingRoom,
                                  .activateOnCreate = false,
                                  .activateOnFetch = false});
    ClearAndPopulate();
}

void RelativeListBinderAssetBundled::ReleaseTemplate() {
    if (_itemPool) _itemPool->DecrementAllReportedAllocations();
    _itemPool.reset();
    if (_loader) _loader->CancelAndReleaseAll();
}

void RelativeListBinderAssetBundled::Clear() {
    for (; !_rows.empty(); _rows.pop_back())
        if (_itemPool->Release(_rows.back()))
            _rows.back()->Get<IBindingContainer>()->GetBindingContainerImplementation().SetBindingEnabled(
                false);
}

void RelativeListBinderAssetBundled::Populate() {
    if (_itemPool)
        RelativeListBinderBase::Populate();
    else if (IsActive())
        RequestTemplate();
}

void RelativeListBinderAssetBundled::AddIndexedObject(int index) {
    Engine::SceneObject& row = *_itemPool->Fetch();
    RowPool::Show(row, ContentObject(), ItemKey(index));
    _rows.push_back(row);
}

}  // namespace Tallow
