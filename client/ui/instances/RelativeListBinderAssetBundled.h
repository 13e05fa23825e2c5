#pragma once

#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/util/SceneObjectPool.h"
#include "client/ui/lists/RelativeListBinder.h"
#include "client/ui/panels/PanelBase.h"

namespace Tallow {

// A list whose template is loaded by the asset manager. The template is released with the screen, and loaded
// again when this binder is next enabled.
class RelativeListBinderAssetBundled final : public RelativeListBinderBase, public IPoolable {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        RelativeListBinderBase::Fields(f);
        f("_prefabID", &T::_prefabID);
    }

    void OnStart() override;
    void OnEnabled() override;
    void OnDestroyed() override;
    void OnReleaseToPool() override;
    bool IsPreparingForDisplay() const override { return _loader && _loader->IsLoadingAsset(); }

  private:
    void RequestTemplate();
    void ResourceLoadRequestComplete(ResourceHandle handle);
    void ReleaseTemplate();
    void Clear() override;
    void Populate() override;
    void AddIndexedObject(int index) override;

    std::string _prefabID;
    IAssetManager* _assetLoader = nullptr;
    IExternalAllocationReporter* _assetMemoryMonitor = nullptr;
    std::optional<BinderSingleAssetLoader> _loader;
    std::optional<SceneObjectPool> _itemPool;       // set while the template is loaded
    Engine::Ref<Engine::SceneObject> _waitingRoom;  // inactive parent of the template and of unused rows
    std::vector<Engine::Ref<Engine::SceneObject>> _rows;
};

}  // namespace Tallow
