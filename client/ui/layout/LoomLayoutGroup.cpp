/*
 * Manages the elements of a layout group and decides when to place them anew. An element points to
 * the group that watches it, and reports changes that may make this group dirty. Changes are
 * collected until the late frame, where the group first picks up its children, if it is set to do
 * so, and then refreshes once. The helpers at the end measure, align and place elements for the
 * subclasses; y grows upwards in them, while alignment fractions count from the top.
 */
#include "client/ui/layout/LoomLayoutGroup.h"

#include <algorithm>

#include "engine/math/Scalar.h"

namespace Tallow {

using Engine::Axis;
using Engine::LayoutSizes;
using Engine::Rect;
using Engine::Vector2;

void LoomLayoutElementBase::OnDestroyed() {
    // Takes the element out of its group, which would otherwise keep an entry for a destroyed
    // element.
    if (_changeHandler) _changeHandler->Remove(*this);
}

bool LoomLayoutElementBase::SetLayoutProperty(float& property, float value, Axis axis) {
    if (Engine::Approximately(property, value)) return false;
    property = value;
    ReportSizeChanged(axis);
    return true;
}

void LoomLayoutElementBase::ReportSizeChanged(Axis axis) {
    // A group that doesn't depend on sizes along this axis is spared a refresh.
    if (_changeHandler && _changeHandler->FollowsElementSize(axis)) _changeHandler->SetDirty();
}

void LoomLayoutElementBase::ReportActivity() {
    if (_changeHandler) _changeHandler->SetDirty();
}

// ---- The list

void LoomLayoutGroup::AddRange(std::span<Element* const> elements) {
    for (Element* element : elements)
        Add(*element);
}

void LoomLayoutGroup::Insert(int index, Element& element) {
    // An index equal to Count() appends; one outside the range is ignored.
    if (index < 0 || index > Count()) return;
    _managedElements.insert(_managedElements.begin() + index, element);
    element._changeHandler = this;
    SetDirty();
}

void LoomLayoutGroup::InsertOrReposition(int index, Element& element) {
    if (index < 0 || index > Count() || (index < Count() && _managedElements[index] == &element)) return;
    std::erase(_managedElements, &element);
    // Erasing may have shortened the list, so the index is limited again: moving A to 3 in A, B, C
    // leaves B, C, and A goes to 2.
    Insert(std::min(index, Count()), element);
}

bool LoomLayoutGroup::Remove(Element& element) {
    auto found = std::find(_managedElements.begin(), _managedElements.end(), &element);
    if (found == _managedElements.end()) return false;
    _managedElements.erase(found);
    StopWatching(&element);
    SetDirty();
    return true;
}

void LoomLayoutGroup::RemoveRange(std::span<Element* const> elements) {
    for (Element* element : elements)
        Remove(*element);
}

void LoomLayoutGroup::RemoveFromIndex(int index) {
    // A negative index empties the list. Entries leave from the end, so the remaining ones keep
    // their indices.
    for (; Count() > std::max(index, 0); _managedElements.pop_back())
        StopWatching(_managedElements.back());
}

void LoomLayoutGroup::RemoveDynamicElements() {
    // Remove changes _managedElements, so the loop needs a copy.
    for (Element* element : std::vector(_managedElements))
        if (element && !IsStaticElement(*element)) Remove(*element);
}

void LoomLayoutGroup::RemoveAllElements() {
    // Has to come first, because the count is 0 once the elements are removed.
    if (Count() > 0) SetDirty();
    RemoveFromIndex(0);
    StaticElements.clear();
}

bool LoomLayoutGroup::IsStaticElement(const Element& element) const {
    return std::count(StaticElements.begin(), StaticElements.end(), &element) > 0;
}

// Stops listening to the element's changes, unless the element has been added to another group meanwhile.
void LoomLayoutGroup::StopWatching(Element* element) {
    if (element && element->_changeHandler == this) element->_changeHandler = nullptr;
}

void LoomLayoutGroup::DetectChildElements() {
    if (!std::exchange(_areChildrenDirty, false)) return;
    int index = 0;
    for (Engine::SceneObject* child : Object().Children()) {
        Element* element = child->Get<Element>();
        if (!element) continue;
        // Children without an element don't use up an index. After the loop, the first entries
        // match the order of the children, and whatever follows belongs to no child and is
        // removed.
        InsertOrReposition(index++, *element);
        SetDirty();
    }
    RemoveFromIndex(index);
}

// ---- When the layout is refreshed

void LoomLayoutGroup::OnCreated() {
    int index = 0;
    for (Element* element : StaticElements)
        if (element) InsertOrReposition(index++, *element);
    _cachedRectSize = Object().Size();
}

void LoomLayoutGroup::OnLateFrame() {
    if (AutomaticallyDetectChildElements) DetectChildElements();
    RefreshLayoutImmediately();
}

void LoomLayoutGroup::OnRectChanged() {
    // Compares with the size after the last refresh, so a rectangle that returns to it doesn't
    // cause another one.
    for (Axis axis : Engine::kAxes)
        if (!Engine::Approximately(RectSize(axis), Along(_cachedRectSize, axis))) SetDirty();
}

// Places the elements if the layout is dirty. Changes that this causes don't make the layout dirty again.
void LoomLayoutGroup::RefreshLayoutImmediately() {
    if (!_isLayoutDirty) return;
    // Removes destroyed elements here, because an element that was never active doesn't report its
    // destruction.
    std::erase_if(_managedElements, [](const Element* element) { return !element; });
    const LayoutSizes before[] = {Sizes(Axis::Horizontal), Sizes(Axis::Vertical)};
    RefreshLayout();
    _cachedRectSize = Object().Size();
    // Cleared after RefreshLayout, because resizing and moving objects there can set the flag
    // again.
    _isLayoutDirty = false;
    // The sizes from before the refresh show whether the engine's own layout has to react as well.
    if (before[0] != Sizes(Axis::Horizontal) || before[1] != Sizes(Axis::Vertical))
        Engine::Layout::MarkDirty(Object());
}

// ---- Sizes and positions

LayoutSizes LoomLayoutGroup::Sizes(Axis axis) const {
    LayoutSizes sizes = _layoutProperties[static_cast<int>(axis)];
    // A negative preferred size means that none is set, so the rectangle's size stands in.
    if (sizes.preferred < 0) sizes.preferred = RectSize(axis);
    return sizes;
}

void LoomLayoutGroup::SetSize(Axis axis, float LayoutSizes::* size, float value) {
    _layoutProperties[static_cast<int>(axis)].*size = value;
}

float LoomLayoutGroup::Total(Axis axis, float LayoutSizes::* size, float spacing) const {
    float sum = 0;
    for (const Element* element : _managedElements)
        if (element->Object().IsActive()) sum += std::max(element->Sizes(axis).*size, 0.0f) + spacing;
    // Each active element added one spacing, which is one too many: three of 50 with spacing 10
    // give 180 - 10 = 170.
    return sum > 0 ? sum - spacing : sum;
}

float LoomLayoutGroup::Largest(Axis axis, float LayoutSizes::* size) const {
    float largest = 0;
    for (const Element* element : _managedElements)
        if (element->Object().IsActive()) largest = std::max(largest, element->Sizes(axis).*size);
    return largest;
}

void LoomLayoutGroup::FitTo(Axis axis, float contentSize) {
    const float target = contentSize + Padding.Total(axis);
    if (Engine::Approximately(target, RectSize(axis))) return;
    Object().SetSize(With(Object().Size(), axis, target));
    // The group can itself be an element of another group, which has to hear of the new size.
    ReportSizeChanged(axis);
}

Rect LoomLayoutGroup::PaddedRect() const {
    const Rect rect = Object().LocalRect();
    return {rect.x + Padding.left, rect.y + Padding.bottom, rect.width - Padding.Total(Axis::Horizontal),
            rect.height - Padding.Total(Axis::Vertical)};
}

Rect LoomLayoutGroup::AlignedRect(Vector2 contentSize) const {
    const Vector2 fraction{FractionOf(ChildAlignment, Axis::Horizontal),
                           1 - FractionOf(ChildAlignment, Axis::Vertical)};
    // Shares out the free space: with 500 inside the padding, content of 300 and a fraction of
    // 0.5, the content starts 100 further in.
    const Vector2 min = PaddedRect().Min() + (PaddedRect().Size() - contentSize) * fraction;
    return Rect::FromCorners(min, min + contentSize);
}

void LoomLayoutGroup::SetChildPosition(Engine::SceneObject& child, Vector2 itemPivot, Vector2 position) {
    // Puts the point `itemPivot` of the child at `position`, whatever the child's own pivot is. A
    // child 80 wide with pivot 0.5, placed by its left edge at 10, gets the position 10 + 0.5 * 80
    // = 50.
    child.SetLocalPosition(position + (child.Pivot() - itemPivot) * child.Size());
}

void LoomLayoutGroup::LineUp(Axis axis, std::span<const float> sizes, float length, float spacing) const {
    // Elements that are aligned to the right or to the bottom are placed backwards from that end.
    const bool isBackwards = FractionOf(ChildAlignment, axis) == 1;
    // Rows run to the right and columns downwards, and going backwards flips both.
    const bool goesUpTheAxis = (axis == Axis::Horizontal) != isBackwards;
    // Has no extent across the axis, so there it shrinks to the line on which the elements are
    // aligned.
    const Rect line = AlignedRect(With({}, axis, length));
    const Vector2 across{FractionOf(ChildAlignment, Axis::Horizontal),
                         1 - FractionOf(ChildAlignment, Axis::Vertical)};
    // Along the axis, the cursor marks the edge at which an element begins, seen in the direction
    // of movement.
    const Vector2 itemPivot = With(across, axis, goesUpTheAxis ? 0 : 1);

    Vector2 cursor = goesUpTheAxis ? line.Min() : line.Max();
    for (int step = 0; step < Count(); ++step) {
        // Starting with the last element keeps the visible order when the line is built from its
        // end.
        const int index = isBackwards ? Count() - 1 - step : step;
        Engine::SceneObject& child = _managedElements[index]->Object();
        if (!child.IsActive()) continue;
        SetChildPosition(child, itemPivot, cursor);
        // Going backwards from 200 with spacing 10, a last element of 30 ends at 200 and the one
        // before it at 160.
        cursor += With({}, axis, (sizes[index] + spacing) * (goesUpTheAxis ? 1 : -1));
    }
}

}  // namespace Tallow
