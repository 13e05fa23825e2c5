#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

class Component;

// The components of one type that get a per-frame hook, in the order in which they were added. Components may
// be added and removed while the hooks run. An added component gets its first call in the next run.
class HookList {
  public:
    // `index` is the member in which each component stores its index in this list.
    explicit HookList(int32_t Component::* index) : _index(index) {}

    void Add(Component& component);
    void Remove(Component& component);  // does nothing if the component is not in the list

    template <class Call>
    void Run(Call call) {
        if (_hasGaps) CloseGaps();
        for (size_t i = 0, count = _components.size(); i < count; ++i)
            if (Component* component = _components[i]) call(*component);
    }

  private:
    void CloseGaps();

    int32_t Component::* const _index;
    std::vector<Component*> _components;  // null where a component was removed
    bool _hasGaps = false;
};

}  // namespace Engine
