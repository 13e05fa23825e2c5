#include "engine/core/HookList.h"

#include "engine/core/Component.h"

namespace Engine {

void HookList::Add(Component& component) {
    component.*_index = static_cast<int32_t>(_components.size());
    _components.push_back(&component);
}

void HookList::Remove(Component& component) {
    int32_t& index = component.*_index;
    if (index < 0) return;
    _components[index] = nullptr;
    _hasGaps = true;
    index = -1;
}

void HookList::CloseGaps() {
    size_t count = 0;
    for (Component* component : _components) {
        if (!component) continue;
        component->*_index = static_cast<int32_t>(count);
        _components[count++] = component;
    }
    _components.resize(count);
    _hasGaps = false;
}

}  // namespace Engine
