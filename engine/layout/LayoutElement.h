#pragma once

#include "engine/layout/Layout.h"

namespace Engine {

// Sets how much room its object asks for. Sizes that are set here replace those that the object's graphic or
// layout group asks for.
class LayoutElement final : public Component, public ILayoutElement {
  public:
    template <class T>
    static void Fields(FieldList<T>& f) {
        auto width = f.Within(&T::_width);
        width("minWidth", &LayoutSizes::min)("preferredWidth", &LayoutSizes::preferred);
        width("flexibleWidth", &LayoutSizes::flexible);
        auto height = f.Within(&T::_height);
        height("minHeight", &LayoutSizes::min)("preferredHeight", &LayoutSizes::preferred);
        height("flexibleHeight", &LayoutSizes::flexible);
        f("ignoresLayout", &T::_ignoresLayout);
    }

    LayoutSizes Measure(Axis axis) const override { return axis == Axis::Horizontal ? _width : _height; }
    // Sets one of the sizes: element.Set(Axis::Vertical, &LayoutSizes::preferred, 96).
    void Set(Axis axis, float LayoutSizes::* size, float value);

    // If true, the parent's group leaves the object where it is, and gives it no room.
    bool IgnoresLayout() const { return _ignoresLayout && Enabled(); }
    void SetIgnoresLayout(bool ignores);

    void OnEnabled() override { Layout::MarkDirty(Object()); }
    void OnDisabled() override { Layout::MarkDirty(Object()); }

  private:
    LayoutSizes _width, _height;
    bool _ignoresLayout = false;
};

enum class Fit { None, Minimum, Preferred };

// Resizes its object to the object's minimum or preferred size. If the parent is a row or a column, the
// parent doesn't change this size.
class SizeFitter final : public LayoutController {
  public:
    template <class T>
    static void Fields(FieldList<T>& f) {
        f("width", &T::_width)("height", &T::_height);
    }

    Fit FitOf(Axis axis) const { return axis == Axis::Horizontal ? _width : _height; }
    void SetFit(Axis axis, Fit fit) { Change(axis == Axis::Horizontal ? _width : _height, fit); }
    float FittedSize(Axis axis) const;

    void Arrange(Axis axis) override;

  private:
    Fit _width = Fit::None, _height = Fit::None;
};

}  // namespace Engine
