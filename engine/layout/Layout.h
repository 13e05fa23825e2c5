#pragma once

#include <cstdint>

#include "engine/core/Component.h"
#include "engine/layout/Axis.h"

namespace Engine {

// The room that an object asks for on one axis. A size below 0 is not set.
struct LayoutSizes {
    float min = -1;
    float preferred = -1;
    float flexible = -1;  // the object's share of the room that is left when all have their preferred size

    bool operator==(const LayoutSizes&) const = default;
};

// A component that says how much room its object asks for. If several components say a size, the one with the
// highest priority counts. If no component says a preferred size, the object gets that of its graphic.
class ILayoutElement {
  public:
    // Returns the room that the component asks for on this axis. The layout measures the heights only after
    // it has set the widths.
    virtual LayoutSizes Measure(Axis axis) const = 0;
    virtual int LayoutPriority() const { return 1; }
};

// A component that sets sizes and positions during the layout. If you override one of its hooks, call the
// hook of this class, too.
class LayoutController : public Component {
  public:
    ~LayoutController() override;

    // Called for the horizontal axis on all controllers of a tree, and then for the vertical axis. Parents
    // come before their children.
    virtual void Arrange(Axis axis) = 0;
    // If true, the object's children belong to the same layout tree. A dirty tree is laid out as a whole.
    virtual bool ArrangesChildren() const { return false; }

    // Called before and after a layout, if this controller needs a new layout and ArrangesChildren is false.
    virtual void OnBeforeLayout() {}
    virtual void OnAfterLayout() {}

    // Call this after a change that the layout can't notice. The layout notices by itself when sizes or
    // children change, and when children are activated or deactivated.
    void SetLayoutDirty() { _isDirty = true; }

    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    // True if nothing has changed since the last NoteState, which is called after each layout.
    virtual bool IsAsNoted() const;
    virtual void NoteState();

    template <class V>
    void Change(V& field, const V& value) {
        if (field == value) return;
        field = value;
        SetLayoutDirty();
    }

  private:
    friend class LayoutPass;

    Vector2 _notedSize;
    bool _isDirty = true;
};

namespace Layout {

// Returns the room that an object asks for, combined from all its components. min <= preferred, and
// neither is below 0.
LayoutSizes Measure(const SceneObject& object, Axis axis);

// Call this when the object may need another size than before.
void MarkDirty(SceneObject& object);

// Lays out all dirty trees at once, as each frame does after OnLateFrame. Does nothing while a layout
// is running.
void Update();
// Lays out the tree below the object at once, even if it isn't dirty. Doesn't lay out the parent, so only a
// SizeFitter can change the size of the object itself.
void Rebuild(SceneObject& object);

bool IsRunning();
// Returns how many passes over a tree there have been since the program began. A layout takes one pass for
// the widths and one for the heights.
int64_t PassCount();

}  // namespace Layout

}  // namespace Engine
