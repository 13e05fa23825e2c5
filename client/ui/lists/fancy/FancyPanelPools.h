#pragma once

#include <functional>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Tallow {

// A pool of clones of a template. It hands out the clone that was returned last, and creates a new clone only
// if the pool is empty. It never destroys clones.
class FancyPanelItemPool {
  public:
    // New clones are created as children of `home`, so that they find the binding container around the list
    // and are destroyed with the list.
    FancyPanelItemPool(Engine::SceneObject& source, Engine::SceneObject& home)
        : _template(source), _home(home) {}
    virtual ~FancyPanelItemPool() = default;

    const Engine::SceneObject& GetTemplate() const { return *_template; }
    Engine::SceneObject& GetInstanceFromPool();
    void ReturnInstanceToPool(Engine::SceneObject& instance);

  protected:
    virtual void HandleCreated(Engine::SceneObject& created) = 0;
    virtual void HandleReviveFromPool(Engine::SceneObject& revived) = 0;
    virtual void HandleReturnedToPool(Engine::SceneObject& returned) = 0;

  private:
    Engine::Ref<Engine::SceneObject> _template, _home;
    std::vector<Engine::Ref<Engine::SceneObject>> _deadPool;
};

// A pool whose unused views are inactive.
class SimpleFancyPanelPooler final : public FancyPanelItemPool {
  public:
    SimpleFancyPanelPooler(Engine::SceneObject& source, Engine::SceneObject& home,
                           const std::vector<Engine::Ref<Engine::SceneObject>>& initialPool = {});

  private:
    void HandleCreated(Engine::SceneObject& created) override { created.SetActive(true); }
    void HandleReviveFromPool(Engine::SceneObject& revived) override { revived.SetActive(true); }
    void HandleReturnedToPool(Engine::SceneObject& returned) override { returned.SetActive(false); }
};

class DelegateBasedFancyPanelPooler final : public FancyPanelItemPool {
  public:
    using Hook = std::function<void(Engine::SceneObject&)>;

    DelegateBasedFancyPanelPooler(Engine::SceneObject& source, Engine::SceneObject& home, Hook onCreate,
                                  Hook onReturnToPool, Hook onReviveFromPool)
        : FancyPanelItemPool(source, home),
          _onCreate(std::move(onCreate)),
          _onReturnToPool(std::move(onReturnToPool)),
          _onReviveFromPool(std::move(onReviveFromPool)) {}

  private:
    void HandleCreated(Engine::SceneObject& created) override { _onCreate(created); }
    void HandleReviveFromPool(Engine::SceneObject& revived) override { _onReviveFromPool(revived); }
    void HandleReturnedToPool(Engine::SceneObject& returned) override { _onReturnToPool(returned); }

    Hook _onCreate, _onReturnToPool, _onReviveFromPool;
};

}  // namespace Tallow
