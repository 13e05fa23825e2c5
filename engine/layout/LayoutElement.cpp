#include "engine/layout/LayoutElement.h"

#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(LayoutElement);
AUTHORED(SizeFitter);

void LayoutElement::Set(Axis axis, float LayoutSizes::* size, float value) {
    LayoutSizes& sizes = axis == Axis::Horizontal ? _width : _height;
    if (std::exchange(sizes.*size, value) != value) Layout::MarkDirty(Object());
}

void LayoutElement::SetIgnoresLayout(bool ignores) {
    if (std::exchange(_ignoresLayout, ignores) != ignores) Layout::MarkDirty(Object());
}

float SizeFitter::FittedSize(Axis axis) const {
    const LayoutSizes sizes = Layout::Measure(Object(), axis);
    return FitOf(axis) == Fit::Minimum ? sizes.min : sizes.preferred;
}

void SizeFitter::Arrange(Axis axis) {
    if (FitOf(axis) != Fit::None) Object().SetSize(With(Object().Size(), axis, FittedSize(axis)));
}

}  // namespace Engine
