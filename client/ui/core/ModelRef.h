#pragma once

#include <concepts>
#include <cstdint>
#include <utility>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class ModelObjectPool;

// The base of models and providers, whose references ModelRef counts. The last reference frees the memory or
// returns it to its pool, but does not call Dispose. Create such objects by NewModel or by a Create function,
// never on the stack.
class CountedObject : public Larkhill::Object {
  public:
    static int LiveCount() { return _liveCount; }  // in the whole process, to find leaks

  protected:
    CountedObject() { ++_liveCount; }
    ~CountedObject() override { --_liveCount; }

  private:
    friend class ModelRefBase;
    friend class ModelObjectPool;

    void Free();
    void FinishConstruction();

    static inline int _liveCount = 0;
    // Starts at 1, so that a constructor may pass `this` to a ModelRef. Adopt subtracts this 1.
    int32_t _references = 1;
    ModelObjectPool* _pool = nullptr;
};

class ModelRefBase {
  protected:
    ModelRefBase() = default;
    explicit ModelRefBase(CountedObject* counted) : _counted(counted) {
        if (_counted) ++_counted->_references;
    }
    ModelRefBase(const ModelRefBase& other) : ModelRefBase(other._counted) {}
    ModelRefBase(ModelRefBase&& other) noexcept : _counted(std::exchange(other._counted, nullptr)) {}
    ~ModelRefBase() {
        if (_counted && --_counted->_references == 0) _counted->Free();
    }

    void TakeOverFromMaker() {
        --_counted->_references;
        _counted->FinishConstruction();
    }

    CountedObject* _counted = nullptr;
};

// Keeps a model in memory, and converts to a plain pointer. A class may have a member of type ModelRef<Foo>
// while Foo is only declared.
template <class T>
class ModelRef : public ModelRefBase {
  public:
    ModelRef() = default;
    ModelRef(std::nullptr_t) {}
    template <std::derived_from<CountedObject> U>
        requires std::convertible_to<U*, T*>
    ModelRef(U* model) : ModelRefBase(model), _target(model) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    ModelRef(const ModelRef<U>& other) : ModelRefBase(other), _target(other.Get()) {}
    ModelRef(const ModelRef&) = default;
    ModelRef(ModelRef&& other) noexcept
        : ModelRefBase(std::move(other)), _target(std::exchange(other._target, nullptr)) {}
    ModelRef& operator=(ModelRef other) noexcept {
        std::swap(_counted, other._counted);
        std::swap(_target, other._target);
        return *this;
    }

    // Returns the first reference to a new object, after filling its injected fields and calling its
    // PostConstruct.
    static ModelRef Adopt(T* made) {
        ModelRef first(made);
        first.TakeOverFromMaker();
        return first;
    }

    T* Get() const { return _target; }
    operator T*() const { return _target; }
    T* operator->() const { return _target; }
    T& operator*() const { return *_target; }

  private:
    T* _target = nullptr;
};

// Creates a model. Injected fields are still null in its constructor, so if its children need them, create
// the children in PostConstruct.
template <class T, class... Arguments>
ModelRef<T> NewModel(Arguments&&... arguments) {
    return ModelRef<T>::Adopt(new T(std::forward<Arguments>(arguments)...));
}

}  // namespace Tallow
