#include "client/ui/layout/MiddleweightLayout.h"

#include <algorithm>

#include "engine/fields/NamedClass.h"

namespace Tallow {

using Engine::Axis;
using Engine::Fit;
using Engine::LayoutSizes;

AUTHORED(MiddleweightLayoutElement);
AUTHORED(MiddleweightHorizontalLayoutGroup);
AUTHORED(MiddleweightVerticalLayoutGroup);

LayoutSizes MiddleweightLayoutElement::Sizes(Axis axis) const {
    LayoutSizes sizes = axis == Axis::Horizontal ? _width : _height;
    if (!FallbackOnEngineLayoutElement) return sizes;
    const LayoutSizes fallback = Engine::Layout::Measure(Object(), axis);
    for (float LayoutSizes::* size : {&LayoutSizes::min, &LayoutSizes::preferred, &LayoutSizes::flexible})
        if (sizes.*size < 0) sizes.*size = fallback.*size;
    return sizes;
}

void MiddleweightLayoutElement::SetSize(Axis axis, float LayoutSizes::* size, float value) {
    LayoutSizes& sizes = axis == Axis::Horizontal ? _width : _height;
    SetLayoutProperty(sizes.*size, value, axis);
}

Fit MiddleweightHorizontalOrVerticalLayoutGroup::FitOf(Axis axis) const {
    return axis == Axis::Horizontal ? HorizontalFit : VerticalFit;
}

bool MiddleweightHorizontalOrVerticalLayoutGroup::ForcesExpand(Axis axis) const {
    return axis == Axis::Horizontal ? ChildForceExpandWidth : ChildForceExpandHeight;
}

bool MiddleweightHorizontalOrVerticalLayoutGroup::FollowsElementSize(Axis axis) const {
    return axis == _direction || FitOf(axis) != Fit::None;
}

void MiddleweightHorizontalOrVerticalLayoutGroup::RefreshLayout() {
    for (Axis axis : Engine::kAxes) {
        CalculateLayoutProperties(axis);
        if (FitOf(axis) != Fit::None)
            FitTo(axis, FitOf(axis) == Fit::Minimum ? Sizes(axis).min : Sizes(axis).preferred);
    }
    std::vector<float> sizes;
    const float length = CalculateElementSizes(sizes);
    for (int index = 0; index < Count(); ++index) {
        const Element& element = *Elements()[index];
        if (!element.Object().IsActive()) continue;
        const float across = CalculateElementSizeAcrossAxis(element);
        element.Object().SetSize(With({across, across}, _direction, sizes[index]));
    }
    LineUp(_direction, sizes, length, Spacing);
}

void MiddleweightHorizontalOrVerticalLayoutGroup::CalculateLayoutProperties(Axis axis) {
    for (float LayoutSizes::* size : {&LayoutSizes::min, &LayoutSizes::preferred})
        SetSize(axis, size, axis == _direction ? Total(axis, size, Spacing) : Largest(axis, size));
    SetSize(axis, &LayoutSizes::flexible, axis == _direction ? std::max(Count(), 1) : 1);
}

float MiddleweightHorizontalOrVerticalLayoutGroup::CalculateElementSizes(std::vector<float>& sizes) const {
    const float available = Along(PaddedRect().Size(), _direction);
    const LayoutSizes own = Sizes(_direction);
    const bool hasMoreThanPreferred = available > std::max(own.min, own.preferred);

    std::vector<float> proportions;
    float totalProportions = 0;
    for (const Element* element : Elements()) {
        const LayoutSizes asked = element->Sizes(_direction);
        const float min = std::max(asked.min, 0.0f);
        const float preferred = std::max(asked.preferred, 0.0f);
        sizes.push_back(hasMoreThanPreferred ? preferred : min);
        proportions.push_back(!hasMoreThanPreferred ? preferred - min
                              : asked.flexible < 0  ? 1
                                                    : asked.flexible);
        // If there is less room than preferred, inactive elements get a share of it, too.
        if (!hasMoreThanPreferred || element->Object().IsActive()) totalProportions += proportions.back();
    }

    const float base = hasMoreThanPreferred ? own.preferred : own.min;
    if (available <= base || totalProportions == 0 || (hasMoreThanPreferred && !ForcesExpand(_direction)))
        return base;
    for (size_t index = 0; index < sizes.size(); ++index)
        sizes[index] += (available - base) * proportions[index] / totalProportions;
    return available;
}

float MiddleweightHorizontalOrVerticalLayoutGroup::CalculateElementSizeAcrossAxis(
    const Element& element) const {
    const Axis axis = Across(_direction);
    if (!ControlsSizeAcross) return Along(element.Object().Size(), axis);
    const LayoutSizes asked = element.Sizes(axis);
    return std::max(
        {0.0f, asked.min, ForcesExpand(axis) ? Along(PaddedRect().Size(), axis) : asked.preferred});
}

}  // namespace Tallow
