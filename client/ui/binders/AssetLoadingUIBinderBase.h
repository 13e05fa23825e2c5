#pragma once

#include "client/content/gameassets/IAssetManager.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/panels/PanelBase.h"

namespace Tallow {

// A binder that loads assets. It releases the assets when the panel or scene around it is released, or when
// the binder itself is destroyed.
template <class T>
class AssetLoadingUIBinderBase : public UIBinderBase<T>, public IPoolable {
    INJECTABLE(SmartBinderBase, _assetManager);

  public:
    void OnStart() override {
        UIBinderBase<T>::OnStart();
        PoolableBehaviourUtils::RegisterToParentPoolableRoot(*this, this);
    }
    void OnDestroyed() override {
        OnReleaseToPool();
        UIBinderBase<T>::OnDestroyed();
    }

  protected:
    IAssetManager* _assetManager = nullptr;
};

}  // namespace Tallow
