#pragma once

#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Tallow {

struct PoolOptions {
    int initialPoolSize = 10;
    int allocationSize = 10;  // how many clones are created when the pool is empty
    // The parent of the objects that are not in use. Null: an inactive parent, shared by all pools of a type.
    Engine::SceneObject* container = nullptr;
    bool activateOnCreate = true;
    bool activateOnFetch = true;
};

// Creates clones of an object before they are needed, and keeps released clones for later use. T is
// SceneObject, or the type of a component whose object is cloned.
template <class T>
class ObjectPool {
  public:
    // `initialObjects` exist already, and are in the pool from the start.
    explicit ObjectPool(const T& source, const PoolOptions& options = {},
                        std::vector<Engine::Ref<T>> initialObjects = {})
        : _source(&source), _options(options), _waiting(std::move(initialObjects)) {
        _container = options.container ? options.container : &SharedContainer();
        Add(options.initialPoolSize - static_cast<int>(_waiting.size()));
    }

    // Takes an object out of the pool: the one that was released last. If the pool is empty, first creates
    // `allocationSize` new clones, or returns null if `allocationSize` is 0.
    T* Fetch() {
        T* object = TakeWaiting();
        if (!object) {
            Add(_options.allocationSize);
            object = TakeWaiting();
        }
        if (!object) return nullptr;
        _fetched[object->Id()] = object;
        if (_options.activateOnFetch) ObjectOf(*object).SetActive(true);
        return object;
    }

    // Deactivates the object and moves it to the container. Returns false if the object was not fetched from
    // this pool.
    bool Release(T* object) {
        if (!object) return false;
        ObjectOf(*object).SetActive(false);
        ObjectOf(*object).SetParent(_container);

        auto fetched = _fetched.find(object->Id());
        if (fetched == _fetched.end() || fetched->second != object) return false;
        _fetched.erase(fetched);
        _waiting.push_back(object);
        return true;
    }

    void ReleaseAll() {
        for (const auto& [id, object] : std::unordered_map(_fetched))
            Release(object);
        _fetched.clear();  // also forgets the objects that were destroyed while in use
    }

    int ActiveCount() const { return static_cast<int>(_fetched.size()); }
    int CreatedCount() const { return _createdCount; }

  private:
    static Engine::SceneObject& ObjectOf(Engine::SceneObject& object) { return object; }
    static Engine::SceneObject& ObjectOf(Engine::Component& component) { return component.Object(); }

    static Engine::SceneObject& SharedContainer() {
        static Engine::Ref<Engine::SceneObject> container;
        if (!container)
            container =
                Engine::SceneObject::Create("ObjectPool_" + Engine::TypeName(typeid(T)), nullptr, false);
        return *container;
    }

    void Add(int count) {
        for (; count > 0; --count, ++_createdCount)
            _waiting.push_back(Instantiate(*_source, _container, _options.activateOnCreate));
    }

    // Skips objects that were destroyed, for example together with their container.
    T* TakeWaiting() {
        T* object = nullptr;
        for (; !object && !_waiting.empty(); _waiting.pop_back())
            object = _waiting.back();
        return object;
    }

    Engine::Ref<const T> _source;
    PoolOptions _options;
    Engine::Ref<Engine::SceneObject> _container;
    std::vector<Engine::Ref<T>> _waiting;
    std::unordered_map<int32_t, Engine::Ref<T>> _fetched;  // by the object's id
    int _createdCount = 0;
};

}  // namespace Tallow
