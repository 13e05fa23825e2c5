#pragma once

#include <optional>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/binding/BindingContainer.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Puts a prefix before the relative data keys of the binders below its object. It is used for a part of a
// screen, and for each row of a list.
class RelativeBindingContainer final : public Larkhill::GameComponent, public IBindingContainer {
  public:
    bool UnbindWhenBecomesDisabled = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("m_bindingPermitted", &T::_bindingPermitted)("m_relativeKey", &T::_relativeKey);
        f("m_unbindWhenBecomesDisabled", &T::UnbindWhenBecomesDisabled);
    }

    BindingContainerImpl& GetBindingContainerImplementation() override;
    bool IsBindingOriginallyEnabled() const { return _bindingPermitted; }
    const UIDataKeyRoot& OriginalRelativeKey() const { return _relativeKey; }
    void Override(const UIDataKeyRoot& newKey);

    void OnCreated() override { GetBindingContainerImplementation(); }
    void OnStart() override { GetBindingContainerImplementation().Reorient(); }
    void OnEnabled() override { FollowActivity(true); }
    void OnDisabled() override { FollowActivity(false); }
    void OnDestroyed() override;

  private:
    void FollowActivity(bool isActive);

    bool _bindingPermitted = true;
    UIDataKeyRoot _relativeKey;
    std::optional<BindingContainerImpl> _bindingContainerImpl;
};

namespace RelativeBindingUtils {

UIDataKeyRoot CreateKeyWithIndex(const UIDataKeyRoot& baseKey, int itemIndex);
// Unbinds all binders below the container, and binds them again with the new prefix.
void RebindRelativeKey(BindingContainerImpl& container, const UIDataKeyRoot& newPrefix);

// Returns the first key of a binder, or the prefix of a container. Null for any other component.
const UIDataKeyRoot* DataKeyOf(Engine::Component* component);
// Returns the first key of the binder on the object. If there is no binder, returns the prefix of the
// container on the object.
const UIDataKeyRoot* DataKeyOf(const Engine::SceneObject& object);

}  // namespace RelativeBindingUtils

}  // namespace Tallow
