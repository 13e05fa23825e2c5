/*
 * Computes where the elements of rows, columns and grids go. A refresh measures the content, fits
 * the group's rectangle to it where asked, and then places the elements. Placing comes last
 * because it aligns the content within the rectangle that fitting may have changed. Elements
 * report size changes to their group, which then refreshes if it depends on that axis.
 */
#include "client/ui/layout/LightweightLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/fields/NamedClass.h"

namespace Tallow {

using Engine::Axis;
using Engine::LayoutSizes;
using Engine::Vector2;

AUTHORED(LightweightLayoutElement);
AUTHORED(LightweightHorizontalLayoutGroup);
AUTHORED(LightweightVerticalLayoutGroup);
AUTHORED(LightweightGridLayoutGroup);

LightweightLayoutElement::DimensionSettings& LightweightLayoutElement::SettingsOf(Axis axis) {
    return axis == Axis::Horizontal ? WidthSettings : HeightSettings;
}

float LightweightLayoutElement::Size(Axis axis) const {
    const DimensionSettings& settings = axis == Axis::Horizontal ? WidthSettings : HeightSettings;
    return settings.Setting == DimensionOption::FixedSize ? settings.Value : RectSize(axis);
}

void LightweightLayoutElement::SetSize(Axis axis, float LayoutSizes::* size, float value) {
    if (size != &LayoutSizes::preferred) return;
    // A fixed size is stored in the settings and reported from here; otherwise the rectangle is
    // resized, and OnRectChanged does the reporting.
    if (SettingsOf(axis).Setting == DimensionOption::FixedSize)
        SetLayoutProperty(SettingsOf(axis).Value, value, axis);
    else
        Object().SetSize(With(Object().Size(), axis, value));
}

void LightweightLayoutElement::OnCreated() {
    for (Axis axis : Engine::kAxes) {
        SettingsOf(axis).Value = std::max(SettingsOf(axis).Value, 0.0f);
        // Gives OnRectChanged a true size to compare with, so that the first call doesn't report a
        // change that didn't happen.
        _seenRectSize[static_cast<int>(axis)] = RectSize(axis);
    }
}

void LightweightLayoutElement::OnRectChanged() {
    for (Axis axis : Engine::kAxes)
        if (SettingsOf(axis).Setting == DimensionOption::RectSize)
            SetLayoutProperty(_seenRectSize[static_cast<int>(axis)], RectSize(axis), axis);
}

bool LightweightLayoutGroup::Fits(Axis axis) const {
    return axis == Axis::Horizontal ? FitWidthToContent : FitHeightToContent;
}

void LightweightLayoutGroup::RefreshLayout() {
    const Vector2 contentSize = GetTotalContentSize();
    for (Axis axis : Engine::kAxes)
        if (Fits(axis)) FitTo(axis, Along(contentSize, axis));
    PlaceElements(contentSize);
}

// ---- Rows and columns

Vector2 LightweightHorizontalOrVerticalLayoutGroup::GetTotalContentSize() const {
    const float across = Largest(Across(_direction), &LayoutSizes::preferred);
    return With({across, across}, _direction, Total(_direction, &LayoutSizes::preferred, Spacing));
}

void LightweightHorizontalOrVerticalLayoutGroup::PlaceElements(Vector2 contentSize) {
    std::vector<float> sizes;
    // Inactive elements get an entry too, because LineUp looks sizes up by the element's index.
    for (const Element* element : Elements())
        sizes.push_back(element->Sizes(_direction).preferred);
    LineUp(_direction, sizes, Along(contentSize, _direction), Spacing);
}

bool LightweightHorizontalOrVerticalLayoutGroup::FollowsElementSize(Axis axis) const {
    // Along the line, a changed size moves the neighbours; across it, the size matters if the
    // group fits itself to the content.
    return axis == _direction || LightweightLayoutGroup::FollowsElementSize(axis);
}

// ---- Grids

int LightweightGridLayoutGroup::CellsAlong(Axis axis) const {
    if (Count() == 0) return 0;
    Axis limited =
        ConstraintSetting.Constraint == GridConstraint::FixedColumnCount ? Axis::Horizontal : Axis::Vertical;
    float most = ConstraintSetting.ConstraintCount;
    if (ConstraintSetting.Constraint == GridConstraint::Flexible) {
        // Without this tolerance, a rounding error could move a cell that just fits to the next line.
        constexpr float kRounding = 0.001f;
        limited = StartAxis;
        const float step = Along(CellSize + Spacing, limited);
        // The last cell needs no spacing after it, so one spacing is added to the room: 320 wide
        // with cells of 100 and spacing 10 gives 330 / 110 = 3 cells.
        most =
            step > 0 ? std::floor(Along(PaddedRect().Size() + Spacing, limited) / step + kRounding) : Count();
    }
    // At least 1, so that a ConstraintCount of 0 can't lead to a division by zero.
    const int cells = static_cast<int>(std::clamp<float>(most, 1, Count()));
    // Rounds up, so that a partly filled line counts: 7 elements in 3 columns need (7 + 3 - 1) / 3
    // = 3 rows.
    return axis == limited ? cells : (Count() + cells - 1) / cells;
}

Vector2 LightweightGridLayoutGroup::GetTotalContentSize() const {
    if (Count() == 0) return {};
    const Vector2 cells(CellsAlong(Axis::Horizontal), CellsAlong(Axis::Vertical));
    return cells * (CellSize + Spacing) - Spacing;
}

void LightweightGridLayoutGroup::PlaceElements(Vector2 contentSize) {
    // Turns the enum's value into fractions with y upwards: UpperLeft (0) gives (0, 1), LowerRight
    // (3) gives (1, 0).
    const Vector2 corner(static_cast<int>(StartCorner) % 2, 1 - static_cast<int>(StartCorner) / 2);
    const Vector2 start = AlignedRect(contentSize).Min() + corner * contentSize;
    const Vector2 step = (CellSize + Spacing) * (Vector2{1, 1} - 2 * corner);  // leads away from `corner`
    const int perLine = CellsAlong(StartAxis);
    for (int index = 0; index < Count(); ++index) {
        const float line = index / perLine;
        // With 3 cells per line along the horizontal axis, index 5 gets column 2 in row 1.
        const Vector2 cell = With({line, line}, StartAxis, index % perLine);
        SetChildPosition(Elements()[index]->Object(), corner, start + cell * step);
    }
}

}  // namespace Tallow
