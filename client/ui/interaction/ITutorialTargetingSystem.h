#pragma once

#include <string>

#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Finds scene objects and cells of the board by their target ids. If several objects have the same id, the
// first one that was registered counts.
class ITutorialTargetingSystem {
  public:
    virtual void RegisterObject(const std::string& id, Engine::SceneObject& object) = 0;
    virtual void UnregisterObject(const std::string& id, Engine::SceneObject& object) = 0;
    virtual bool HasRegisteredObject(const std::string& id) const = 0;

    // Returns a position in pixels, or 0, 0 if there is no such target.
    virtual Engine::Vector2 GetScreenPosition(const std::string& id, bool skipUiElementCheck = false) = 0;
    // Returns the vector from the target's middle to its edge in this direction, in canvas units.
    virtual Engine::Vector2 GetOffsetPosition(const std::string& id, Engine::Vector2 direction) = 0;

    virtual Engine::SceneObject* GetObject(const std::string& id) const = 0;
    template <class T>
    T* GetObjectComponent(const std::string& id) const {
        Engine::SceneObject* object = GetObject(id);
        return object ? object->Get<T>() : nullptr;
    }
    ITallowSelectable* GetObjectSelectable(const std::string& id) const {
        return GetObjectComponent<ITallowSelectable>(id);
    }
};

}  // namespace Tallow
