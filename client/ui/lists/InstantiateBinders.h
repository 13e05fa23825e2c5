#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/containers/RowPool.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

// Clones a template as soon as the binder's model exists, and binds the clone under the same key.
class InstantiateSceneNodeBinder final : public UIBinderBase<ModelBase> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_basePrefab", &T::_basePrefab)("_rootContainer", &T::_rootContainer);
    }

    void OnCreated() override { RowPool::HideTemplate(_basePrefab); }

  private:
    void Refresh() override;

    Engine::Ref<RelativeBindingContainer> _basePrefab;
    Engine::Ref<Engine::SceneObject> _rootContainer;
    Engine::Ref<RelativeBindingContainer> _clone;
};

// Shows a clone of its template for each item of a list, while it is enabled. When the length of the list
// changes, only the last clones are added or removed. Each of the others goes on showing its item until that
// item is disposed. So add and remove items only at the end of the list, or replace all of them.
class InstantiateSceneNodesBinder final : public UIBinderBase<ListModelCollection> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_basePrefab", &T::_basePrefab)("_rootContainer", &T::_rootContainer);
        f("_initialPoolSize", &T::_initialPoolSize);
    }

    void OnCreated() override { RowPool::HideTemplate(_basePrefab); }
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void Refresh() override;

    Engine::Ref<RelativeBindingContainer> _basePrefab;
    Engine::Ref<Engine::SceneObject> _rootContainer;
    int _initialPoolSize = 5;
    std::optional<RowPool> _itemPool;
};

}  // namespace Tallow
