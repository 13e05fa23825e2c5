#pragma once

#include <string>

#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Finds things on the screen by their target id, and the cells of the board by theirs. Of several objects
// under one id the first counts.
class ITutorialTargetingSystem {
  public:
    virtual void RegisterObject(const std::string& id, Engine::SceneObject& object) = 0;
    virtual void UnregisterObject(const std::string& id, Engine::SceneObject& object) = 0;
    virtual bool HasRegisteredObject(const std::string& id) const = 0;

    // In pixels; 0, 0 if there is no such target.
    virtual Engine::Vector2 GetScreenPosition(const std::string& id, bool skipUiElementCheck = false) = 0;
    // From its middle towards its edge, in units of the canvas.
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
