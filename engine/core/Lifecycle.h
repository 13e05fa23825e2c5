#pragma once

#include <vector>

#include "engine/core/Ref.h"

namespace Engine {

class Component;
class ComponentType;
class SceneObject;

// Decides which component gets which hook, and when. Hooks may switch, move and destroy whatever they like,
// so the state of each component is looked at again before each call.
class Lifecycle {
  public:
    // While one exists, the memory of what was destroyed stays: somebody further out may still be working
    // with it.
    class Scope {
      public:
        Scope() { ++_depth; }
        ~Scope() {
            if (--_depth == 0) FreeDestroyed();
        }
    };

    // Brings what has the hooks in line with what is switched on now.
    static void Refresh(SceneObject& object);
    static void Refresh(Component& component);
    static void OnAdded(Component& component);

    static void DestroyLater(SceneObject& object);
    static void DestroyNow(SceneObject& object);
    static void DestroyLater(Component& component);
    static void DestroyNow(Component& component);

    // The steps of a frame. What starts after the late frame, or was switched on too late for its turn in it,
    // gets its OnLateFrame then.
    static void RunStarts(bool isAfterLateFrame = false);
    static void RunFrame(float dt);
    static void RunLateFrame();
    static void RunDestroys();

    // Calls a hook of all the object's components that were created.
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
    static inline bool _isLate = false;  // from the late frame to the end of the starts after it
    static inline std::vector<const ComponentType*> _types;  // in the order of their per-frame hooks
    static inline std::vector<Ref<Component>> _toStart;
    static inline std::vector<Ref<SceneObject>> _toDestroy;
    // The lists of the destroyed outlast the program, which may end within a Scope: they hold no leak.
    static inline auto& _destroyed = *new std::vector<SceneObject*>;
    static inline std::vector<Ref<Component>> _componentsToDestroy;
    static inline auto& _destroyedComponents = *new std::vector<Component*>;
};

}  // namespace Engine
