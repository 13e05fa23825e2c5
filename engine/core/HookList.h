#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

class Component;

// The components of one type that get a per-frame hook, in the order in which they came. They may come and go
// while the hooks run: a newcomer waits for the next run.
class HookList {
  public:
    // Each component remembers its place in the list in `place`.
    explicit HookList(int32_t Component::*place) : _place(place) {}

    void Add(Component& component);
    void Remove(Component& component);  // nothing if it is not there

    template <class Call>
    void Run(Call call) {
        if (_hasGaps) CloseGaps();
        for (size_t i = 0, count = _components.size(); i < count; ++i)
            if (Component* component = _components[i]) call(*component);
    }

  private:
    void CloseGaps();

    int32_t Component::*const _place;
    std::vector<Component*> _components;  // none where one has left
    bool _hasGaps = false;
};

}  // namespace Engine
