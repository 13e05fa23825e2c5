#pragma once

#include <utility>

#include "client/foundation/injection/Object.h"

namespace Larkhill {

// Owns an object. A class can have a field of type Owned<IFoo> even if IFoo is only declared.
template <class T>
class Owned {
  public:
    Owned() = default;
    Owned(std::nullptr_t) {}
    template <class U>
    explicit Owned(U* object) : _target(object), _object(object) {}
    Owned(Owned&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _object(std::exchange(other._object, nullptr)) {}
    template <class U>
    Owned(Owned<U>&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _object(std::exchange(other._object, nullptr)) {}
    Owned& operator=(Owned other) noexcept {
        std::swap(_target, other._target);
        std::swap(_object, other._object);
        return *this;
    }
    ~Owned() { delete _object; }

    T* Get() const { return _target; }
    T* operator->() const { return _target; }
    T& operator*() const { return *_target; }
    explicit operator bool() const { return _target; }

  private:
    template <class U>
    friend class Owned;

    T* _target = nullptr;
    Object* _object = nullptr;
};

void Inject(Object& object);  // fills the object's injected fields, if there is an injector

// Creates an object that is not a service, such as a model or a request, and fills its injected fields.
template <class T, class... Arguments>
Owned<T> New(Arguments&&... arguments) {
    Owned<T> object(new T(std::forward<Arguments>(arguments)...));
    Inject(*object);
    return object;
}

}  // namespace Larkhill
