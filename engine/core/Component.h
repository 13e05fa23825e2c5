#pragma once

#include "engine/core/LiveObject.h"
#include "engine/core/Routine.h"

namespace Engine {

class ComponentType;
class SceneObject;
template <class T>
class FieldList;

// A part of a scene object, which makes it do or show something. Override the hooks you need; all are public
// and empty. Don't call Object() in the constructor, because the component belongs to no object yet. The
// constructor may use fields and event lists.
class Component : public LiveObject {
  public:
    // Types with a lower FrameOrder get their per-frame hooks first. To change the order, declare a
    // FrameOrder in your type.
    static constexpr int FrameOrder = 0;

    // Lists the fields that templates can set and that clones copy. Declare Fields in your own type like
    // this:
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
    bool IsActive() const;  // true if it is enabled and its object is active

    // Runs the routine at once, until it first waits. The routine ends when this component is disabled or its
    // object is deactivated. Does nothing if this component isn't active.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    // OnCreating and OnCreated are called once, as soon as the object is active, even if the component is
    // disabled. OnCreating is called on the whole tree before the first OnCreated.
    virtual void OnCreating() {}
    virtual void OnCreated() {}

    // Called whenever the component becomes active or ceases to be active.
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}

    // Called once, after the first OnEnabled. If the component is enabled during OnLateFrame or earlier in a
    // frame, OnStart is called before that frame is drawn. The component gets its per-frame hooks only after
    // OnStart.
    virtual void OnStart() {}
    virtual void OnFrame([[maybe_unused]] float dt) {}
    virtual void OnLateFrame() {}

    // Called only if OnCreated was called. A component may have had only OnCreating, so undo in the
    // destructor, and not here, what you do in OnCreating.
    virtual void OnDestroyed() {}

    // Called when the size of the object has changed, before the call that changed it returns.
    virtual void OnRectChanged() {}
    virtual void OnParentChanged() {}    // the object, or an object above it, has a new parent
    virtual void OnChildrenChanged() {}  // a child, even an inactive one, was added, removed or reordered

  private:
    friend class ComponentType;
    friend class Lifecycle;
    friend class SceneObject;

    SceneObject* _object = nullptr;
    const ComponentType* _type = nullptr;
    // The component's indices in its type's lists for OnFrame and OnLateFrame. -1: not in the list.
    int32_t _frameIndex = -1;
    int32_t _lateFrameIndex = -1;
    int32_t _caughtUpInFrame = -1;  // the last frame in which Lifecycle::CatchUp called OnLateFrame
    bool _missesLateFrame = false;
    bool _enabled = true;
    bool _hadCreating = false, _hadCreated = false, _hadStart = false;
    bool _isOn = false;  // true from OnEnabled to OnDisabled
    bool _isDestroyed = false;
    bool _hasRoutines = false;
};

}  // namespace Engine
