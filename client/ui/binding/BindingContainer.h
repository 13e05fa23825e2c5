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
    virtual BindingContainerImpl& GetBindingContainerImplementation() = 0;  // creates it on the first call
};

// Allows or forbids the binders below an object to bind, and gives their relative keys a prefix. A container
// that forbids binding forbids it for all containers below, too. The component that owns this object must
// call OnDestroy from its own OnDestroyed.
class BindingContainerImpl final : public Larkhill::Object {
  public:
    Listeners<bool> BindingPermissionChanged;
    Listeners<> RebindRequested;
    Listeners<BindingContainerImpl&> KeyChanged;
    Listeners<SmartBinderBase&> BinderRegistered, BinderUnregistered;

    // Relative keys below `sceneNode` get the prefix `initialKey`, until SetRelativeKeyPrefix sets another
    // one. The container keeps only a pointer to `initialKey`, so this key must outlive the container.
    BindingContainerImpl(Engine::SceneObject& sceneNode, bool isBindingEnabled,
                         const UIDataKeyRoot* initialKey);
    // Creates a container without a prefix of its own. Binders below it get the prefix of the container above
    // it, or no prefix if `inheritRelativeKeyPrefix` is false.
    BindingContainerImpl(Engine::SceneObject& sceneNode, bool isBindingEnabled,
                         bool inheritRelativeKeyPrefix);
    ~BindingContainerImpl() override;
    void OnDestroy();

    // Returns the container of `object`, or else of its nearest ancestor that has one. Inactive objects
    // count, too.
    static BindingContainerImpl* Around(Engine::SceneObject* object);

    Engine::SceneObject* SceneNode() const { return _sceneNode; }
    BindingContainerImpl* ParentBindingContainer() const { return _parent; }
    void Reorient();  // call it after the object has moved to another parent

    bool IsBindingEnabled() const { return _isBindingEnabled; }
    void SetBindingEnabled(bool isEnabled);
    bool IsBindingPermittedLocally() const { return _isBindingEnabled && _isKeyInitialized; }
    bool IsBindingPermitted() const;  // true if this container and all containers above it permit binding
    void RequestRebind() { RebindRequested(); }

    const UIDataKeyRoot& RelativeKeyPrefix() const { return *_prefix; }
    void SetRelativeKeyPrefix(const UIDataKeyRoot& key);  // copies the key, which may be relative
    bool IsKeyInitialized() const { return _isKeyInitialized; }
    bool InitializeKey();

    void RegisterBinder(SmartBinderBase& binder);
    void UnregisterBinder(SmartBinderBase& binder);
    // Both functions also count the binders of the containers below this one.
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
    std::vector<BindingContainerImpl*> _children;  // each child removes itself when it is destroyed
    std::vector<SmartBinderBase*> _binders;

    UIDataKeyRoot _ownKey;
    UIDataKeyRoot _constructedRelativeKey;
    const UIDataKeyRoot* _initialKey = &_ownKey;
    // The prefix for the keys below this container: _initialKey, or _constructedRelativeKey if _initialKey is
    // relative.
    const UIDataKeyRoot* _prefix = &_constructedRelativeKey;

    bool _isBindingEnabled;
    bool _isKeyInitialized = false;
    bool _lastDispatchedBindingPermission = false;
};

}  // namespace Tallow
