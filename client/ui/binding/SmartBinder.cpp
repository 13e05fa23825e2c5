#include "client/ui/binding/SmartBinder.h"

#include <algorithm>

#include "client/foundation/injection/New.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/binding/BindingContainer.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

INJECT_FIELDS(SmartBinderBase, GameComponent, _dataProvidingService)

// Cleans up here, too, because a binder that was never active gets no OnDestroyed.
SmartBinderBase::~SmartBinderBase() {
    ReleaseModels();
    LeaveContainer();
}

void SmartBinderBase::OnStart() {
    _hasStarted = true;
    UpdateBinding(true);
}

void SmartBinderBase::OnEnabled() {
    if (_hasStarted) UpdateBinding(false);
}

void SmartBinderBase::OnDestroyed() {
    Unbind();
    LeaveContainer();
}

std::span<UIDataKeyRoot> SmartBinderBase::GetDataKeys() {
    return UseMultipleDataKeys ? std::span(DataKeyList) : std::span(&DataKey, 1);
}

int SmartBinderBase::BindableCount() const { return std::max(static_cast<int>(GetDataKeys().size()), 1); }

std::string SmartBinderBase::BinderDescription() const {
    std::string keys;
    for (const UIDataKeyRoot& key : GetDataKeys())
        keys += (keys.empty() ? "" : " | ") + key.ToString();
    return "Binder: " + TypeName() + ", Key: " + keys + ", Path: " + Object().Path();
}

// ---- Binding

bool SmartBinderBase::IsBound() const {
    return !_bindables.empty() &&
           std::ranges::all_of(_bindables, [](const Bindable& each) { return each.typed; });
}

bool SmartBinderBase::IsBindingPermitted() const { return !_container || _container->IsBindingPermitted(); }

void SmartBinderBase::SetBindingEnabled(bool isEnabled) {
    _isBindingEnabled = isEnabled;
    UpdateBinding(false);
}

void SmartBinderBase::UpdateBinding(bool supressErrors) {
    if (_isBindingEnabled && !_isOriented) Reorient();
    const bool mayBind = _isBindingEnabled && IsBindingPermitted();
    if (IsBound()) {
        if (!mayBind) Unbind();
    } else if (!mayBind) {
        ReleaseModels();  // a failed Bind may have found some of the models
    } else if (Object().IsActive()) {
        Bind(supressErrors);
    }
}

bool SmartBinderBase::Bind(bool supressErrors) {
    if (IsBound()) return true;
    Larkhill::Inject(*this);  // the injected fields are still null if the binder was never active
    if (!DataProvider && !_dataProvidingService) return false;
    if (!_isOriented) Reorient();
    ReleaseModels();
    _bindables.resize(BindableCount());

    const std::span<UIDataKeyRoot> keys = GetDataKeys();
    for (size_t index = 0; index < keys.size(); ++index)
        if (!keys[index].Empty() && !BindKey(keys[index], _bindables[index], supressErrors)) return false;
    for (IRebindTrigger* trigger : _rebindTriggers)
        Subscribe<&SmartBinderBase::OnRebindRequested>(trigger->RebindRequested, this);
    if (UseMultipleDataKeys || !DataKey.Empty()) OnDataContextSet();
    return true;
}

bool SmartBinderBase::BindKey(const UIDataKeyRoot& key, Bindable& bindable, bool supressErrors) {
    IUIDataProvider& provider = DataProvider ? *DataProvider : *_dataProvidingService;
    const FoundModel found = provider.FindModel(key.GetFullKey(), _cast, &_rebindTriggers);
    if (!found.typed) {
        if (!supressErrors)
            TallowLog::Error(LogCategory::Ui, "Binder was unable to bind. " + BinderDescription(), this);
        return false;
    }
    bindable = {found.model, found.typed};
    Subscribe<&SmartBinderBase::OnModelDisposed>(found.model->ModelDisposed, this);
    Subscribe<&SmartBinderBase::OnModelChanged>(found.model->PropertyChanged, this);
    found.model->IncrementBinderCount();
    return true;
}

void SmartBinderBase::Unbind() { ReleaseModels(); }

void SmartBinderBase::ReleaseModels() {
    for (IRebindTrigger* trigger : _rebindTriggers)
        Unsubscribe<&SmartBinderBase::OnRebindRequested>(trigger->RebindRequested, this);
    _rebindTriggers.clear();
    for (Bindable& bindable : _bindables) {
        const ModelRef<ModelBase> model = std::exchange(bindable, {}).model;
        if (!model) continue;
        Unsubscribe<&SmartBinderBase::OnModelDisposed>(model->ModelDisposed, this);
        Unsubscribe<&SmartBinderBase::OnModelChanged>(model->PropertyChanged, this);
        model->DecrementBinderCount();
    }
}

bool SmartBinderBase::Rebind() {
    if (!IsBound()) return false;
    Unbind();
    return _isBindingEnabled && IsBindingPermitted() && Bind(true);
}

void SmartBinderBase::ItemPropertyChanged(std::string_view propertyName) {
    if (IsBound()) PropertyChanged(propertyName);
}

void SmartBinderBase::OnModelDisposed() {
    if (!IsBound()) return;
    Unbind();
    if (IsActive()) StartRoutine(RebindNextFrame());
}

// Binds again a frame after a model was disposed, because by then the model's owner has usually replaced it.
Engine::Routine SmartBinderBase::RebindNextFrame() {
    co_await Engine::NextFrame();
    UpdateBinding(true);
}

// ---- The container

void SmartBinderBase::Reorient() {
    LeaveContainer();
    _isOriented = true;
    BindingContainerImpl* container = BindingContainerImpl::Around(&Object());
    if (!container) return;
    container->InitializeKey();
    _container = container;
    container->RegisterBinder(*this);
    Subscribe<&SmartBinderBase::OnRelativeKeyChanged>(container->KeyChanged, this);
    Subscribe<&SmartBinderBase::OnBindingPermissionChanged>(container->BindingPermissionChanged, this);
    Subscribe<&SmartBinderBase::OnRebindRequested>(container->RebindRequested, this);
    TakePrefix();
}

void SmartBinderBase::LeaveContainer() {
    _isOriented = false;
    BindingContainerImpl* container = std::exchange(_container, nullptr);
    if (!container) return;
    Unsubscribe<&SmartBinderBase::OnRelativeKeyChanged>(container->KeyChanged, this);
    Unsubscribe<&SmartBinderBase::OnBindingPermissionChanged>(container->BindingPermissionChanged, this);
    Unsubscribe<&SmartBinderBase::OnRebindRequested>(container->RebindRequested, this);
    container->UnregisterBinder(*this);
}

// Gives the container's prefix to the relative keys. Returns false if none of the keys is relative.
bool SmartBinderBase::TakePrefix() {
    const std::span<UIDataKeyRoot> keys = GetDataKeys();
    for (UIDataKeyRoot& key : keys)
        if (key.IsRelative()) key.SetRelativeKeyPrefix(_container->RelativeKeyPrefix());
    return std::ranges::any_of(keys, &UIDataKeyRoot::IsRelative);
}

void SmartBinderBase::OnRelativeKeyChanged() {
    if (TakePrefix()) Rebind();
}

}  // namespace Tallow
