#include "engine/layout/LayoutGroup.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/LayoutElement.h"

namespace Engine {

AUTHORED(RowLayout);
AUTHORED(ColumnLayout);
AUTHORED(GridLayout);

namespace {

bool IsMember(const SceneObject& child) {
    if (!child.IsSwitchedOn()) return false;
    const auto* element = child.Get<LayoutElement>();
    return !element || !element->IgnoresLayout();
}

}  // namespace

LayoutSizes LayoutGroup::Measure(Axis axis) const {
    if (Layout::IsRunning() && _measuredInPass == Layout::PassCount() && _measuredAxis == axis)
        return _measured;
    _measured = MeasureContent(axis);
    _measured.min += _padding.Total(axis);
    _measured.preferred += _padding.Total(axis);
    _measuredInPass = Layout::PassCount();
    _measuredAxis = axis;
    return _measured;
}

std::vector<SceneObject*> LayoutGroup::Members() const {
    std::vector<SceneObject*> members;
    for (SceneObject* child : Object().Children())
        if (IsMember(*child)) members.push_back(child);
    return members;
}

float LayoutGroup::InnerSize(Axis axis) const { return Along(Object().Size(), axis) - _padding.Total(axis); }

float LayoutGroup::AlignedStart(Axis axis, float size) const {
    return _padding.Before(axis) + (InnerSize(axis) - size) * FractionOf(_alignment, axis);
}

void LayoutGroup::Place(SceneObject& child, Axis axis, float start, float size) {
    constexpr Vector2 kUpperLeft{0, 1};
    const Vector2 newSize = With(child.Size(), axis, size);
    if (child.AnchorMin() != kUpperLeft || child.AnchorMax() != kUpperLeft)
        child.SetAnchors(kUpperLeft, kUpperLeft);
    if (child.SizeDelta() != newSize) child.SetSizeDelta(newSize);

    const float position =
        axis == Axis::Horizontal ? start + size * child.Pivot().x : -start - size * (1 - child.Pivot().y);
    if (Along(child.AnchoredPosition(), axis) != position)
        child.SetAnchoredPosition(With(child.AnchoredPosition(), axis, position));
}

bool LayoutGroup::IsAsNoted() const {
    auto noted = _notedChildren.begin();
    for (const SceneObject* child : Object().Children()) {
        if (!child->IsSwitchedOn()) continue;
        if (noted == _notedChildren.end() || noted->object != child) return false;
        if (noted++->size != child->Size() && IsMember(*child)) return false;
    }
    return noted == _notedChildren.end() && LayoutController::IsAsNoted();
}

void LayoutGroup::NoteState() {
    LayoutController::NoteState();
    _notedChildren.clear();
    for (SceneObject* child : Object().Children())
        if (child->IsSwitchedOn()) _notedChildren.push_back({child, child->Size()});
}

// ---- Rows and columns

LayoutSizes LinearLayout::MeasureMember(const SceneObject& member, Axis axis) const {
    auto exactly = [](float size) { return LayoutSizes{size, size, 0}; };
    const auto* fitter = member.Get<SizeFitter>();
    if (fitter && fitter->Enabled() && fitter->FitOf(axis) != Fit::None)
        return exactly(fitter->FittedSize(axis));
    if (!(axis == Axis::Horizontal ? _controlsWidth : _controlsHeight))
        return exactly(Along(member.Size(), axis));
    return Layout::Measure(member, axis);
}

std::vector<LinearLayout::Member> LinearLayout::MeasureMembers(Axis axis) const {
    std::vector<Member> members;
    for (SceneObject* member : Members())
        members.push_back({member, MeasureMember(*member, axis)});
    return members;
}

LayoutSizes LinearLayout::Combine(const std::vector<Member>& members, Axis axis) const {
    const bool isAlong = axis == _direction;
    const float gaps = isAlong && !members.empty() ? _spacing * (members.size() - 1) : 0;
    LayoutSizes total{gaps, gaps, 0};
    for (const Member& member : members) {
        for (float LayoutSizes::* size :
             {&LayoutSizes::min, &LayoutSizes::preferred, &LayoutSizes::flexible}) {
            const float own = std::max(member.sizes.*size, 0.0f);
            total.*size = isAlong ? total.*size + own : std::max(total.*size, own);
        }
    }
    return total;
}

LayoutSizes LinearLayout::MeasureContent(Axis axis) const {
    LayoutSizes total = Combine(MeasureMembers(axis), axis);
    if (total.flexible == 0) total.flexible = -1;  // -1: not set, so that the group above decides
    return total;
}

void LinearLayout::Arrange(Axis axis) {
    std::vector<Member> members = MeasureMembers(axis);
    const bool expands = axis == Axis::Horizontal ? _expandsWidth : _expandsHeight;
    for (Member& member : members)
        if (member.sizes.flexible < 0) member.sizes.flexible = expands ? 1 : 0;
    if (axis == _direction)
        ArrangeAlong(members);
    else
        ArrangeAcross(members);
}

void LinearLayout::ArrangeAlong(const std::vector<Member>& members) {
    const LayoutSizes total = Combine(members, _direction);
    const float room = InnerSize(_direction);
    const float used =
        total.flexible > 0 ? std::max(room, total.min) : std::clamp(room, total.min, total.preferred);
    const float towardsPreferred =
        used >= total.preferred ? 1 : (used - total.min) / (total.preferred - total.min);
    const float perFlexible = used > total.preferred ? (used - total.preferred) / total.flexible : 0;

    float start = AlignedStart(_direction, used);
    for (const auto& [object, sizes] : members) {
        const float size =
            std::lerp(sizes.min, sizes.preferred, towardsPreferred) + sizes.flexible * perFlexible;
        Place(*object, _direction, start, size);
        start += size + _spacing;
    }
}

void LinearLayout::ArrangeAcross(const std::vector<Member>& members) {
    const Axis axis = Across(_direction);
    for (const auto& [object, sizes] : members) {
        const float room = std::max(InnerSize(axis), sizes.min);
        const float size = sizes.flexible > 0 ? room : std::min(room, sizes.preferred);
        Place(*object, axis, AlignedStart(axis, size), size);
    }
}

// ---- Grids

int GridLayout::ColumnsThatFit() const {
    constexpr float kRounding = 0.01f;
    const float step = _cellSize.x + _spacing.x;
    return step > 0 ? std::max(1, int((InnerSize(Axis::Horizontal) + _spacing.x + kRounding) / step)) : 1;
}

int GridLayout::CountAlong(Axis axis, int cells) const {
    const Axis filledFirst = FixedRows() > 0 ? Axis::Vertical : Axis::Horizontal;
    const int room = _columns > 0 ? _columns : _rows > 0 ? _rows : ColumnsThatFit();
    const int lines = (cells + room - 1) / room;
    if (axis != filledFirst) return lines;
    return _balances && lines > 0 ? (cells + lines - 1) / lines : std::min(cells, room);
}

float GridLayout::SizeOf(Axis axis, int count) const {
    return count == 0 ? 0 : count * Along(_cellSize, axis) + (count - 1) * Along(_spacing, axis);
}

LayoutSizes GridLayout::MeasureContent(Axis axis) const {
    const int cells = static_cast<int>(Members().size());
    if (axis == Axis::Horizontal && _columns <= 0 && _rows <= 0)
        return {SizeOf(axis, std::min(cells, 1)), SizeOf(axis, cells)};
    const float size = SizeOf(axis, CountAlong(axis, cells));
    return {size, size};
}

void GridLayout::Arrange(Axis axis) {
    const std::vector<SceneObject*> members = Members();
    const int cells = static_cast<int>(members.size());
    const Axis filledFirst = FixedRows() > 0 ? Axis::Vertical : Axis::Horizontal;
    const int perLine = CountAlong(filledFirst, cells);
    float start = AlignedStart(axis, SizeOf(axis, CountAlong(axis, cells)));
    for (int cell = 0; cell < cells; ++cell) {
        const int place = axis == filledFirst ? cell % perLine : cell / perLine;
        if (_balances && axis == filledFirst && place == 0)
            start = AlignedStart(axis, SizeOf(axis, std::min(perLine, cells - cell)));
        Place(*members[cell], axis, start + place * Along(_cellSize + _spacing, axis),
              Along(_cellSize, axis));
    }
}

}  // namespace Engine
