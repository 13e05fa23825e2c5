#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/layout/Layout.h"

namespace Engine {

// clang-format off
enum class Alignment {
    UpperLeft,  UpperCenter,  UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft,  LowerCenter,  LowerRight,
};
// clang-format on

// Returns 0 for left or upper, 0.5 for the middle, 1 for right or lower.
constexpr float FractionOf(Alignment alignment, Axis axis) {
    return 0.5f * (axis == Axis::Horizontal ? int(alignment) % 3 : int(alignment) / 3);
}

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("left", &T::left)("right", &T::right)("top", &T::top)("bottom", &T::bottom);
    }

    float Before(Axis axis) const { return axis == Axis::Horizontal ? left : top; }
    float Total(Axis axis) const { return axis == Axis::Horizontal ? left + right : top + bottom; }
    bool operator==(const Padding&) const = default;
};

// Places the children of its object, and asks for the room that they need. Inactive children are ignored.
class LayoutGroup : public LayoutController, public ILayoutElement {
  public:
    template <class T>
    static void Fields(FieldList<T>& f) {
        f("padding", &T::_padding)("align", &T::_alignment);
    }

    const Engine::Padding& Padding() const { return _padding; }
    void SetPadding(const Engine::Padding& padding) { Change(_padding, padding); }
    void SetAlignment(Alignment alignment) { Change(_alignment, alignment); }

    LayoutSizes Measure(Axis axis) const final;
    int LayoutPriority() const final { return 0; }
    bool ArrangesChildren() const final { return true; }

  protected:
    virtual LayoutSizes MeasureContent(Axis axis) const = 0;  // doesn't include the padding

    std::vector<SceneObject*> Members() const;
    float InnerSize(Axis axis) const;
    // Returns how far content of this size is from the left or upper edge when it is aligned.
    float AlignedStart(Axis axis, float size) const;
    static void Place(SceneObject& child, Axis axis, float start, float size);

    bool IsAsNoted() const override;
    void NoteState() override;

  private:
    struct NotedChild {
        Ref<SceneObject> object;
        Vector2 size;
    };

    Engine::Padding _padding;
    Alignment _alignment = Alignment::UpperLeft;
    std::vector<NotedChild> _notedChildren;
    // The last result of Measure. It is kept because each group above asks for it again within a pass.
    mutable LayoutSizes _measured;
    mutable int64_t _measuredInPass = -1;
    mutable Axis _measuredAxis = Axis::Horizontal;
};

// A row or a column. Along its direction, the children first get their minimum size, then up to their
// preferred size, and then the flexible children share the rest. Across it, each child gets its preferred
// size if that fits, and a flexible child gets all the room.
class LinearLayout : public LayoutGroup {
  public:
    template <class T>
    static void Fields(FieldList<T>& f) {
        LayoutGroup::Fields(f);
        f("spacing", &T::_spacing);
        f("controlsWidth", &T::_controlsWidth)("controlsHeight", &T::_controlsHeight);
        f("expandsWidth", &T::_expandsWidth)("expandsHeight", &T::_expandsHeight);
    }

    float Spacing() const { return _spacing; }
    void SetSpacing(float spacing) { Change(_spacing, spacing); }
    // If false, children keep the size that they have on this axis.
    void SetControls(Axis axis, bool controls) {
        Change(axis == Axis::Horizontal ? _controlsWidth : _controlsHeight, controls);
    }
    // If true, children are flexible unless they say that they aren't.
    void SetExpands(Axis axis, bool expands) {
        Change(axis == Axis::Horizontal ? _expandsWidth : _expandsHeight, expands);
    }

    void Arrange(Axis axis) override;

  protected:
    explicit LinearLayout(Axis direction) : _direction(direction) {}

    LayoutSizes MeasureContent(Axis axis) const override;

  private:
    struct Member {
        SceneObject* object;
        LayoutSizes sizes;
    };

    LayoutSizes MeasureMember(const SceneObject& member, Axis axis) const;
    std::vector<Member> MeasureMembers(Axis axis) const;
    LayoutSizes Combine(const std::vector<Member>& members, Axis axis) const;
    void ArrangeAlong(const std::vector<Member>& members);
    void ArrangeAcross(const std::vector<Member>& members);

    const Axis _direction;
    float _spacing = 0;
    bool _controlsWidth = true, _controlsHeight = true;
    bool _expandsWidth = false, _expandsHeight = false;
};

class RowLayout final : public LinearLayout {
  public:
    RowLayout() : LinearLayout(Axis::Horizontal) {}
};

class ColumnLayout final : public LinearLayout {
  public:
    ColumnLayout() : LinearLayout(Axis::Vertical) {}
};

// Places its children in cells of one size, row after row. Without a fixed count, there are as many columns
// as fit. With a fixed count of rows, the grid is filled column after column. With SetBalances, the children
// are spread evenly over the lines. If the last line is still shorter, it is aligned separately from the
// others.
class GridLayout : public LayoutGroup {
  public:
    template <class T>
    static void Fields(FieldList<T>& f) {
        LayoutGroup::Fields(f);
        f("cellSize", &T::_cellSize)("spacing", &T::_spacing)("columns", &T::_columns)("rows", &T::_rows);
        f("balances", &T::_balances);
    }

    Vector2 CellSize() const { return _cellSize; }
    void SetCellSize(Vector2 size) { Change(_cellSize, size); }
    Vector2 Spacing() const { return _spacing; }
    void SetSpacing(Vector2 spacing) { Change(_spacing, spacing); }
    // 0 means that the count isn't fixed. If both are set, only the columns are fixed.
    int FixedColumns() const { return _columns; }
    int FixedRows() const { return _columns > 0 ? 0 : _rows; }
    void SetFixedColumns(int count) { Change(_columns, count); }
    void SetFixedRows(int count) { Change(_rows, count); }
    int ColumnsThatFit() const;  // at least one
    void SetBalances(bool balances) { Change(_balances, balances); }

    void Arrange(Axis axis) override;

  protected:
    LayoutSizes MeasureContent(Axis axis) const override;

  private:
    int CountAlong(Axis axis, int cells) const;
    float SizeOf(Axis axis, int count) const;

    Vector2 _cellSize{100, 100}, _spacing;
    int _columns = 0, _rows = 0;
    bool _balances = false;
};

}  // namespace Engine
