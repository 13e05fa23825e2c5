#include "client/ui/containers/RelativeBindingContainer.h"

#include "client/ui/binding/SmartBinder.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(RelativeBindingContainer);

BindingContainerImpl& RelativeBindingContainer::GetBindingContainerImplementation() {
    if (!_bindingContainerImpl) _bindingContainerImpl.emplace(Object(), _bindingPermitted, &_relativeKey);
    return *_bindingContainerImpl;
}

void RelativeBindingContainer::Override(const UIDataKeyRoot& newKey) {
    if (_bindingContainerImpl) _bindingContainerImpl->SetRelativeKeyPrefix(newKey);
    _relativeKey.Override(newKey);
}

void RelativeBindingContainer::OnDestroyed() {
    if (_bindingContainerImpl) _bindingContainerImpl->OnDestroy();
}

void RelativeBindingContainer::FollowActivity(bool isActive) {
    if (UnbindWhenBecomesDisabled) GetBindingContainerImplementation().SetBindingEnabled(isActive);
}

UIDataKeyRoot RelativeBindingUtils::CreateKeyWithIndex(const UIDataKeyRoot& baseKey, int itemIndex) {
    std::vector<UIDataKeySegment> segments = baseKey.Segments();
    segments.emplace_back(itemIndex);
    return UIDataKeyRoot(std::move(segments), baseKey.IsRelative());
}

void RelativeBindingUtils::RebindRelativeKey(BindingContainerImpl& container,
                                             const UIDataKeyRoot& newPrefix) {
    container.SetBindingEnabled(false);
    container.SetRelativeKeyPrefix(newPrefix);
    container.SetBindingEnabled(true);
}

const UIDataKeyRoot* RelativeBindingUtils::DataKeyOf(Engine::Component* component) {
    if (auto* binder = dynamic_cast<SmartBinderBase*>(component))
        return binder->GetDataKeys().empty() ? nullptr : &binder->GetDataKeys().front();
    auto* container = dynamic_cast<IBindingContainer*>(component);
    return container ? &container->GetBindingContainerImplementation().RelativeKeyPrefix() : nullptr;
}

const UIDataKeyRoot* RelativeBindingUtils::DataKeyOf(const Engine::SceneObject& object) {
    if (auto* binder = object.Get<SmartBinderBase>()) return DataKeyOf(binder);
    return DataKeyOf(dynamic_cast<Engine::Component*>(object.Get<IBindingContainer>()));
}

}  // namespace Tallow
