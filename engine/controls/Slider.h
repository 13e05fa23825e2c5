#pragma once

#include <optional>

#include "engine/controls/Selectable.h"
#include "engine/fields/EventList.h"
#include "engine/layout/Axis.h"

namespace Engine {

// A control with a handle that is dragged along the rectangle of the handle's parent: to the right, or up.
class TrackControl : public Selectable, public IDragHandler {
  public:
    Ref<SceneObject> Handle;
    Axis Direction = Axis::Horizontal;
    EventList<float> ValueChanged;  // also raised by SetValue

    template <class T>
    static void Fields(FieldList<T>& f) {
        Selectable::Fields(f);
        f("handle", &T::Handle)("direction", &T::Direction)("onValueChanged", &T::ValueChanged);
    }

    void OnEnabled() override;
    // A press on the handle takes hold of it. After a press elsewhere on the track, the handle jumps to
    // the pointer.
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    bool WaitsForDragThreshold() const override { return false; }

  protected:
    // The position of the handle's middle along the track, from 0 to 1.
    virtual float HandleMiddle() const = 0;
    virtual void MoveHandleMiddle(float place) = 0;
    virtual void ShowValue() = 0;

    void Stretch(SceneObject* part, float from, float to) const;

  private:
    std::optional<float> PlaceOf(Vector2 screen) const;

    float _grip = 0;  // while the handle is dragged: the distance from its middle to the pointer
};

// Chooses a number within a range. Its fill stretches from the track's beginning to the handle.
class Slider : public TrackControl, public IKeyHandler {
  public:
    Ref<SceneObject> Fill;
    bool WholeNumbers = false;

    template <class T>
    static void Fields(FieldList<T>& f) {
        TrackControl::Fields(f);
        f("fill", &T::Fill)("wholeNumbers", &T::WholeNumbers);
        f("min", &T::_min)("max", &T::_max)("value", &T::_value)("SetValue", &T::SetValue);
    }

    float Value() const { return _value; }
    void SetValue(float value);
    float Min() const { return _min; }
    float Max() const { return _max; }
    void SetRange(float min, float max);  // also moves the value into the range

    void OnKey(const KeyPress& press) override;
    void OnText(std::string_view) override {}

  private:
    float HandleMiddle() const override;
    void MoveHandleMiddle(float place) override;
    void ShowValue() override;

    float _min = 0, _max = 1, _value = 0;
};

// A scroll bar. Value and Size go from 0 to 1. Size is the share of the content that is in view. The handle
// takes up the same share of the bar.
class Scrollbar : public TrackControl {
  public:
    template <class T>
    static void Fields(FieldList<T>& f) {
        TrackControl::Fields(f);
        f("value", &T::_value)("size", &T::_size);
    }

    float Value() const { return _value; }
    float Size() const { return _size; }
    void SetValue(float value);
    void Show(float value, float size);  // doesn't raise ValueChanged

  private:
    float HandleMiddle() const override { return _value * (1 - _size) + _size / 2; }
    void MoveHandleMiddle(float place) override;
    void ShowValue() override;

    float _value = 0, _size = 0.2f;
};

}  // namespace Engine
