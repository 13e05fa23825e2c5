#include "client/ui/lists/InstantiateBinders.h"

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(InstantiateSceneNodeBinder);
AUTHORED(InstantiateSceneNodesBinder);

void InstantiateSceneNodeBinder::Refresh() {
    if (!_clone) _clone = Instantiate(*_basePrefab, _rootContainer, false);
    BindingContainerImpl& container = _clone->GetBindingContainerImplementation();
    container.SetRelativeKeyPrefix(DataKey);
    container.Reorient();
    _clone->Object().SetActive(true);
}

void InstantiateSceneNodesBinder::OnEnabled() {
    UIBinderBase::OnEnabled();
    if (IsBound()) Refresh();
}

void InstantiateSceneNodesBinder::OnDisabled() {
    if (_itemPool && _rootContainer) _itemPool->ReleaseAll();
}

void InstantiateSceneNodesBinder::Refresh() {
    if (!IsActive()) return;
    if (!_itemPool) _itemPool.emplace(*_basePrefab, _initialPoolSize, *_rootContainer);
    for (int index = _itemPool->ShownCount(); index < DataContext()->Count(); ++index)
        _itemPool->Show(*_rootContainer, RelativeBindingUtils::CreateKeyWithIndex(DataKey, index));
    _itemPool->ReleaseAllBut(DataContext()->Count());
}

}  // namespace Tallow
