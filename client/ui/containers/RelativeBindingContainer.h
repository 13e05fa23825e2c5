#pragma once

#include <optional>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/binding/BindingContainer.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Gives the relative keys below it a prefix: a part of a screen, or the row of a list.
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
// All binders below it let go of their models, and bind under the new prefix.
void RebindRelativeKey(BindingContainerImpl& container, const UIDataKeyRoot& newPrefix);

// The key that a component stands for: a binder's first, or a container's prefix. None for any other.
const UIDataKeyRoot* DataKeyOf(Engine::Component* component);
// That of a binder on the object, or else of a container there.
const UIDataKeyRoot* DataKeyOf(const Engine::SceneObject& object);

}  // namespace RelativeBindingUtils

}  // namespace Tallow
