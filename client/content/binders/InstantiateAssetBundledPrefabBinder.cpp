#include "client/content/gameassets/AssetLoaders.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/containers/RelativeBindingContainer.h"
#include "client/ui/panels/PanelBase.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Loads a template once the binder has a model. If the template has a RelativeBindingContainer, its relative
// keys, which begin with "*", refer to that model.
class InstantiateAssetBundledPrefabBinder final : public UIBinderBase<ModelBase>, public IPoolable {
    INJECTABLE(SmartBinderBase, _assetManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_prefabID", &T::_prefabID)("_rootContainer", &T::_rootContainer);
    }

    void OnStart() override {
        UIBinderBase::OnStart();
        PoolableBehaviourUtils::RegisterToParentPoolableRoot(*this, this);
    }
    void OnDestroyed() override {
        OnReleaseToPool();
        UIBinderBase::OnDestroyed();
    }
    void OnReleaseToPool() override {
        if (_loader) _loader->CancelAndReleaseAll();
        _instance = nullptr;
    }
    bool IsPreparingForDisplay() const override { return _loader && _loader->IsLoadingAsset(); }

  private:
    void Refresh() override {
        if (_instance) return InitializeObject();
        if (!_loader) _loader.emplace(_assetManager);
        _loader->LoadAsset(_prefabID.value, {this, &InstantiateAssetBundledPrefabBinder::OnLoaded}, false);
    }

    void OnLoaded(ResourceHandle handle) {
        _instance = handle.GO();
        if (!_instance) return;
        _instance->SetParent(_rootContainer ? _rootContainer.Get() : &Object());
        InitializeObject();
    }

    void InitializeObject() {
        if (auto* container = _instance->Get<RelativeBindingContainer>()) {
            container->GetBindingContainerImplementation().SetRelativeKeyPrefix(DataKey);
            container->GetBindingContainerImplementation().Reorient();
        }
        _instance->SetActive(true);
    }

    IAssetManager* _assetManager = nullptr;
    Engine::AssetAddress _prefabID;
    Engine::Ref<Engine::SceneObject> _rootContainer, _instance;
    std::optional<BinderSingleAssetLoader> _loader;
};

AUTHORED(InstantiateAssetBundledPrefabBinder);

}  // namespace Tallow
