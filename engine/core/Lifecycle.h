#pragma once

#include <vector>

#include "engine/core/Ref.h"

namespace Engine {

class Component;
class ComponentType;
class SceneObject;

// Decides which component gets which hook, and when. Hooks may activate, move and destroy whatever they like,
// so the state of each component is checked again before each call.
class Lifecycle {
  public:
    // While a Scope exists, the memory of destroyed objects and components is not freed, because a caller
    // further up the stack may still use them.
    class Scope {
      public:
        Scope() { ++_depth; }
        ~Scope() {
            if (--_depth == 0) FreeDestroyed();
        }
    };

    // Checks whether the object or the component is active now, and calls the hooks that are due if that has
    // changed: OnCreating, OnCreated, OnEnabled or OnDisabled. Call this after every change that may matter.
    static void Refresh(SceneObject& object);
    static void Refresh(Component& component);
    static void OnAdded(Component& component);

    static void DestroyLater(SceneObject& object);
    static void DestroyNow(SceneObject& object);
    static void DestroyLater(Component& component);
    static void DestroyNow(Component& component);

    // The steps of a frame. If isAfterLateFrame is true, RunStarts also calls OnLateFrame on the components
    // that were added or enabled too late for RunLateFrame.
    static void RunStarts(bool isAfterLateFrame = false);
    static void RunFrame(float dt);
    static void RunLateFrame();
    static void RunDestroys();

    // Calls the hook on all components of the object, or of the whole tree, that have had OnCreated.
    static void Notify(SceneObject& object, const char* name, void (Component::*hook)());
    static void NotifyTree(SceneObject& top, const char* name, void (Component::*hook)());

  private:
    using Components = std::vector<Component*>;

    static void SetTreeActive(SceneObject& object, bool active, Components& changed);
    static void Create(const Components& components);
    static void CatchUp(Component& component);
    static void SortTypes();
    static void FreeDestroyed();

    static inline int _depth = 0;
    static inline bool _isLate = false;  // true during RunLateFrame and the RunStarts that follows it
    static inline std::vector<const ComponentType*> _types;  // in the order in which they get per-frame hooks
    static inline std::vector<Ref<Component>> _toStart;
    static inline std::vector<Ref<SceneObject>> _toDestroy;
    // _destroyed and _destroyedComponents are never freed. So if the program ends within a Scope, the leak
    // checker doesn't report the objects in them.
    static inline auto& _destroyed = *new std::vector<SceneObject*>;
    static inline std::vector<Ref<Component>> _componentsToDestroy;
    static inline auto& _destroyedComponents = *new std::vector<Component*>;
};

}  // namespace Engine
