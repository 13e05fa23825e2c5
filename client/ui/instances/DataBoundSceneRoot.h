#pragma once

#include <optional>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/binding/BindingContainer.h"
#include "client/ui/core/DataProviderType.h"
#include "client/ui/panels/PanelBase.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

class IUIDataProvidingService;

// The root of a scene with binders. While it is enabled, it requests the data providers that it lists, and
// the binders below it may bind.
class DataBoundSceneRoot final : public Larkhill::GameComponent,
                                 public IBindingContainer,
                                 public IPoolableRoot {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_dataProviderClassNames", &T::_dataProviderClassNames);
    }

    BindingContainerImpl& GetBindingContainerImplementation() override;
    void AddChild(WeakRef<IPoolable> poolable) override { _poolableChildren.push_back(poolable); }
    void InvokeReturnToPoolOnAllChildren() override;

    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

  private:
    void InitializeBindings();

    IUIDataProvidingService* _dataProvidingService = nullptr;
    std::vector<DataProviderType> _dataProviderClassNames;
    std::vector<DataProviderType> _heldProviders;
    std::optional<BindingContainerImpl> _bindingContainerImpl;
    std::vector<WeakRef<IPoolable>> _poolableChildren;
    bool _started = false;
};

}  // namespace Tallow
