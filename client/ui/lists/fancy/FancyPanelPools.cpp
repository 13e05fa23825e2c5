/*
 * Keeps returned views on a stack and passes each view through a hook of the subclass whenever it
 * is created, revived or returned.
 */
#include "client/ui/lists/fancy/FancyPanelPools.h"

namespace Tallow {

Engine::SceneObject& FancyPanelItemPool::GetInstanceFromPool() {
    while (!_deadPool.empty()) {
        Engine::SceneObject* waiting = _deadPool.back();
        _deadPool.pop_back();
        // An entry that has become null while waiting is dropped, and the next one is tried.
        if (!waiting) continue;
        HandleReviveFromPool(*waiting);
        return *waiting;
    }
    Engine::SceneObject& created = *Instantiate(*_template, _home);
    HandleCreated(created);
    return created;
}

void FancyPanelItemPool::ReturnInstanceToPool(Engine::SceneObject& instance) {
    HandleReturnedToPool(instance);
    _deadPool.push_back(instance);
}

SimpleFancyPanelPooler::SimpleFancyPanelPooler(
    Engine::SceneObject& source, Engine::SceneObject& home,
    const std::vector<Engine::Ref<Engine::SceneObject>>& initialPool)
    : FancyPanelItemPool(source, home) {
    // Goes through the hook so that these views wait inactive like returned ones. The last of them
    // is handed out first.
    for (Engine::SceneObject* view : initialPool)
        if (view) ReturnInstanceToPool(*view);
}

}  // namespace Tallow
