#pragma once

#include "engine/core/LiveObject.h"
#include "engine/core/Routine.h"

namespace Engine {

class ComponentType;
class SceneObject;
template <class T>
class FieldList;

// A part of a scene object, which makes it do or show something. Override the hooks you need; all are public
// and empty. Fields and event lists work from construction on, but Object() does not in a constructor.
class Component : public LiveObject {
  public:
    // Types with a lower order get their per-frame hooks first. To change it, declare it in your type.
    static constexpr int FrameOrder = 0;

    // What scenes and templates say about a component of this type, and what its clones take over:
    //
    //     template <class T> static void Fields(FieldList<T>& f) {
    //         Base::Fields(f);
    //         f("_highlight", &T::_highlight)("_inclineAngle", &T::_inclineAngle);
    //     }
    template <class T>
    static void Fields(FieldList<T>&) {}

    SceneObject& Object() const { return *_object; }
    const ComponentType& Type() const { return *_type; }

    bool Enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActive() const;  // it is enabled, and its object active

    // Runs it to its first wait at once. It ends when this component is disabled or its object deactivated,
    // and straight away where this component isn't active.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    // Once, when the object first becomes active, also for a disabled component; the first on the whole tree
    // before any of the second.
    virtual void OnCreating() {}
    virtual void OnCreated() {}

    // Whenever it becomes active or ceases to be.
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}

    // Once, after the first OnEnabled and before anything is drawn; the per-frame hooks begin after it.
    virtual void OnStart() {}
    virtual void OnFrame([[maybe_unused]] float dt) {}
    virtual void OnLateFrame() {}

    // Only for one that had OnCreated: who joins a list in OnCreating leaves it in the destructor.
    virtual void OnDestroyed() {}

    virtual void OnRectChanged() {}      // the object's size, inside of the call that changed it
    virtual void OnParentChanged() {}    // the object's parent, or that of an object above it
    virtual void OnChildrenChanged() {}  // the object's children or their order, inactive ones too

  private:
    friend class ComponentType;
    friend class Lifecycle;
    friend class SceneObject;

    SceneObject* _object = nullptr;
    const ComponentType* _type = nullptr;
    int32_t _frameIndex = -1;  // its places in the lists of those that have the per-frame hooks
    int32_t _lateFrameIndex = -1;
    int32_t _caughtUpInFrame = -1;  // when it last got an OnLateFrame out of its turn
    bool _missesLateFrame = false;
    bool _enabled = true;
    bool _hadCreating = false, _hadCreated = false, _hadStart = false;
    bool _isOn = false;  // had OnEnabled, and no OnDisabled since
    bool _isDestroyed = false;
    bool _hasRoutines = false;
};

}  // namespace Engine
