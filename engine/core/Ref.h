#pragma once

#include <concepts>
#include <stdexcept>
#include <string>
#include <typeinfo>

#include "engine/core/LiveObject.h"

namespace Engine {

// A pointer to a scene object or a component, or to an interface that it implements. It becomes null when the
// target is destroyed. It converts to a plain pointer, but keep the Ref itself wherever the target might be
// destroyed in the meantime.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& target) : Ref(&target) {}
    Ref(T* target) {
        if (!target) return;
        const LiveObject* live;
        if constexpr (std::derived_from<T, LiveObject>) {
            live = target;
        } else {
            live = dynamic_cast<const LiveObject*>(target);
            if (!live)
                throw std::invalid_argument(std::string("Ref to what is no component: ") +
                                            typeid(*target).name());
        }
        _slot = live->_slot;
        _generation = live->_generation;
        _target = target;
    }
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const {
        return _generation != 0 && LiveObject::_slots[_slot].generation == _generation ? _target : nullptr;
    }
    operator T*() const { return Get(); }
    bool WasSet() const { return _target != nullptr; }  // true even if the target has been destroyed

    T& operator*() const {
        if (T* target = Get()) return *target;
        throw std::logic_error(std::string(_target ? "Use of a destroyed " : "Use of an empty Ref to ") +
                               typeid(T).name());
    }
    T* operator->() const { return &**this; }

  private:
    friend class CloneMap;

    uint32_t _slot = 0;
    uint32_t _generation = 0;
    T* _target = nullptr;
};

}  // namespace Engine
