#include "client/ui/instances/DataBoundSceneRoot.h"

#include <algorithm>

#include "client/ui/core/IUIDataProvidingService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(DataBoundSceneRoot);
INJECT_FIELDS(DataBoundSceneRoot, GameComponent, _dataProvidingService)

BindingContainerImpl& DataBoundSceneRoot::GetBindingContainerImplementation() {
    if (!_bindingContainerImpl) _bindingContainerImpl.emplace(Object(), false, false);
    return *_bindingContainerImpl;
}

void DataBoundSceneRoot::InvokeReturnToPoolOnAllChildren() {
    for (IPoolable* child : std::vector(_poolableChildren))
        if (child) child->OnReleaseToPool();
}

void DataBoundSceneRoot::OnStart() {
    _started = true;
    InitializeBindings();
}

void DataBoundSceneRoot::OnEnabled() {
    if (_started) InitializeBindings();
}

void DataBoundSceneRoot::OnDisabled() {
    GetBindingContainerImplementation().SetBindingEnabled(false);
    for (DataProviderType type : std::exchange(_heldProviders, {}))
        _dataProvidingService->RemoveDataProvider(type);
}

void DataBoundSceneRoot::OnDestroyed() { GetBindingContainerImplementation().OnDestroy(); }

void DataBoundSceneRoot::InitializeBindings() {
    for (DataProviderType type : _dataProviderClassNames) {
        if (!_dataProvidingService || !type || std::ranges::count(_heldProviders, type) > 0) continue;
        _dataProvidingService->AddDataProvider(type);
        _heldProviders.push_back(type);
    }
    GetBindingContainerImplementation().SetBindingEnabled(true);
}

}  // namespace Tallow
