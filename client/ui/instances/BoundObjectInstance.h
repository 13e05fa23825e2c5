#pragma once

#include <optional>

#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "client/ui/panels/PanelBase.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Gives the binder on the object named BinderName other data keys. If that object has no binder, gives its
// binding container another key.
struct BinderMappingEntry {
    bool Override = false;  // false: the entry does nothing
    std::string BinderName;
    // The new keys, in the order of the binder's keys. An empty text clears a key. If this list is shorter,
    // the binder keeps its other keys.
    std::vector<std::string> BinderKeys;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Override", &T::Override)("BinderName", &T::BinderName)("BinderKeys", &T::BinderKeys);
    }
};

// Shows one instance of a template below its object, and gives some binders of the instance other data keys.
class BoundObjectInstance : public Larkhill::GameComponent {
  public:
    // Raised when the instance is active and has its keys.
    OrderedListeners<Engine::SceneObject&> PrefabInstantiated;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_mapping", &T::_mapping);
    }

    virtual std::string PrefabID() const = 0;
    Engine::SceneObject* GetInstance() const { return _instance; }
    static void ApplyBindingKeys(const Engine::SceneObject& instance,
                                 const std::vector<BinderMappingEntry>& mappings);

    void OnCreated() override { LoadPrefab(); }
    void OnDestroyed() override { UnloadPrefab(); }

  protected:
    virtual void LoadPrefab() = 0;
    virtual void UnloadPrefab() = 0;
    void SetPrefabInstance(Engine::SceneObject& instance);

    Engine::Ref<Engine::SceneObject> _instance;

  private:
    std::vector<BinderMappingEntry> _mapping;
};

// Shows an instance of a template that is loaded together with this component.
class HardBoundObjectInstance : public BoundObjectInstance {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        BoundObjectInstance::Fields(f);
        f("_prefab", &T::_prefab);
    }

    std::string PrefabID() const override { return _prefab ? _prefab->Name() : ""; }

  protected:
    void LoadPrefab() override;
    void UnloadPrefab() override;

  private:
    Engine::Ref<Engine::SceneObject> _prefab;
};

// Shows an instance of a template that the asset manager loads. The template is released with the screen, and
// loaded again when this component is next enabled.
class SoftBoundObjectInstance : public BoundObjectInstance, public IPoolable, public IBoundAssetSource {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        BoundObjectInstance::Fields(f);
        f("_prefabID", &T::_prefabID);
    }

    std::string PrefabID() const override { return _prefabID; }
    std::string BoundAssetId() const override { return _prefabID; }

    void OnStart() override;
    void OnEnabled() override;
    void OnReleaseToPool() override { UnloadPrefab(); }

  protected:
    void LoadPrefab() override;
    void UnloadPrefab() override;

  private:
    std::string _prefabID;
    IAssetManager* _assetLoader = nullptr;
    std::optional<BinderSingleAssetLoader> _loader;  // set from LoadPrefab to UnloadPrefab
};

}  // namespace Tallow
