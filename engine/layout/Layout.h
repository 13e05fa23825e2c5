#pragma once

#include <cstdint>

#include "engine/core/Component.h"
#include "engine/layout/Axis.h"

namespace Engine {

// The room that something asks for on one axis. Below 0 it does not say.
struct LayoutSizes {
    float min = -1;
    float preferred = -1;
    float flexible = -1;  // its share of what is left when all have their preferred size

    bool operator==(const LayoutSizes&) const = default;
};

// A component that says how much room its object asks for. For each size, the highest priority that says one
// holds; where none says a preferred size, the object's graphic does.
class ILayoutElement {
  public:
    // Heights are asked when the widths are set.
    virtual LayoutSizes Measure(Axis axis) const = 0;
    virtual int LayoutPriority() const { return 1; }
};

// A component that sets sizes and places during the layout. Those who override its hooks call these, too.
class LayoutController : public Component {
  public:
    ~LayoutController() override;

    // First all horizontally, then all vertically; parents before their children.
    virtual void Arrange(Axis axis) = 0;
    // Its children then belong to its tree, which is always done as a whole.
    virtual bool ArrangesChildren() const { return false; }

    // The stages around a layout in which it is dirty; groups have none.
    virtual void OnBeforeLayout() {}
    virtual void OnAfterLayout() {}

    // For a change that the layout cannot see; it sees that of sizes, children and their activity by itself.
    void SetLayoutDirty() { _isDirty = true; }

    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    // Whether all is as it was at the last NoteState, which follows each layout.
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

// What an object asks for, by all of its components: min <= preferred, and neither is below 0.
LayoutSizes Measure(const SceneObject& object, Axis axis);

// What the object asks for has changed.
void MarkDirty(SceneObject& object);

// Does all dirty trees at once, as each frame does after the late frame. Nothing while a layout is running.
void Update();
// Does the tree below the object at once, dirty or not, within the size that its parent gave it.
void Rebuild(SceneObject& object);

bool IsRunning();
int64_t PassCount();  // of the horizontal and vertical passes over a tree, since the program began

}  // namespace Layout

}  // namespace Engine
