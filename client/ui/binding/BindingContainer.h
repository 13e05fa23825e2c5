#pragma once

#include <vector>

#include "client/ui/core/Listeners.h"
#include "client/ui/core/UIDataKey.h"
#include "client/ui/core/WeakRef.h"
#include "engine/core/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

class BindingContainerImpl;
class SmartBinderBase;

// A component that owns a binding container: a panel, a row of a list, the root of a scene.
class IBindingContainer {
  public:
    virtual BindingContainerImpl& GetBindingContainerImplementation() = 0;  // makes it on first need
};

// Allows or forbids the binders below an object to bind, and gives their relative keys a prefix. Containers
// nest: one switch reaches all below it. The owner calls OnDestroy from its OnDestroyed.
class BindingContainerImpl final : public Larkhill::Object {
  public:
    Listeners<bool> BindingPermissionChanged;
    Listeners<> RebindRequested;
    Listeners<BindingContainerImpl&> KeyChanged;
    Listeners<SmartBinderBase&> BinderRegistered, BinderUnregistered;

    // The key stays the owner's, who may Override it in place.
    BindingContainerImpl(Engine::SceneObject& sceneNode, bool isBindingEnabled,
                         const UIDataKeyRoot* initialKey);
    // Without a key of its own: it hands down the prefix of the container above, or none.
    BindingContainerImpl(Engine::SceneObject& sceneNode, bool isBindingEnabled,
                         bool inheritRelativeKeyPrefix);
    ~BindingContainerImpl() override;
    void OnDestroy();

    // That of this object or of the nearest above it, active or not.
    static BindingContainerImpl* Around(Engine::SceneObject* object);

    Engine::SceneObject* SceneNode() const { return _sceneNode; }
    BindingContainerImpl* ParentBindingContainer() const { return _parent; }
    void Reorient();  // after its object has moved to another parent

    bool IsBindingEnabled() const { return _isBindingEnabled; }
    void SetBindingEnabled(bool isEnabled);
    bool IsBindingPermittedLocally() const { return _isBindingEnabled && _isKeyInitialized; }
    bool IsBindingPermitted() const;  // also by all above it
    void RequestRebind() { RebindRequested(); }

    const UIDataKeyRoot& RelativeKeyPrefix() const { return *_prefix; }
    void SetRelativeKeyPrefix(const UIDataKeyRoot& key);  // takes a copy, which may be relative itself
    bool IsKeyInitialized() const { return _isKeyInitialized; }
    bool InitializeKey();

    void RegisterBinder(SmartBinderBase& binder);
    void UnregisterBinder(SmartBinderBase& binder);
    // These two count in the containers below.
    int NumRegisteredBinders() const;
    bool AreAllBindersReadyForDisplay() const;

  private:
    void Start();
    void JoinParent();
    void LeaveParent();
    void ConstructPrefix();
    void ReplacePrefix(const std::vector<UIDataKeySegment>& before);
    void OnParentKeyChanged();
    void AnnouncePermission();

    Engine::Ref<Engine::SceneObject> _sceneNode;
    WeakRef<BindingContainerImpl> _parent;
    std::vector<BindingContainerImpl*> _children;  // they leave in their destructor, and so do binders
    std::vector<SmartBinderBase*> _binders;

    UIDataKeyRoot _ownKey;
    UIDataKeyRoot _constructedRelativeKey;
    const UIDataKeyRoot* _initialKey = &_ownKey;
    const UIDataKeyRoot* _prefix = &_constructedRelativeKey;  // or the initial key, where that is absolute

    bool _isBindingEnabled;
    bool _isKeyInitialized = false;
    bool _lastDispatchedBindingPermission = false;
};

}  // namespace Tallow
