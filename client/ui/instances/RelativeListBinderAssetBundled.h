#pragma once

#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/util/SceneObjectPool.h"
#include "client/ui/lists/RelativeListBinder.h"
#include "client/ui/panels/PanelBase.h"

namespace Tallow {

// A list whose template comes from the asset manager. It gives that back with its screen, and asks again when
// it is next enabled.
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
    std::optional<SceneObjectPool> _itemPool;       // while it has the template
    Engine::Ref<Engine::SceneObject> _waitingRoom;  // of the template and the rows that are not shown
    std::vector<Engine::Ref<Engine::SceneObject>> _rows;
};

}  // namespace Tallow
