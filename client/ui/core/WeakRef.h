#pragma once

#include <concepts>

#include "client/foundation/injection/Object.h"

namespace Tallow {

// Refers to an object, or to an interface of one, and becomes null when the object is destroyed.
template <class T>
class WeakRef {
  public:
    WeakRef() = default;
    WeakRef(std::nullptr_t) {}
    template <std::derived_from<Larkhill::Object> U>
    WeakRef(U* target) : _target(target) {
        if (target) _handle = target->Handle();
    }

    T* Get() const { return _handle.Get() ? _target : nullptr; }
    operator T*() const { return Get(); }
    T* operator->() const { return Get(); }

  private:
    T* _target = nullptr;
    Larkhill::ObjectHandle _handle;
};

}  // namespace Tallow
