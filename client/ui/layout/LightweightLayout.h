/*
 * Splits the work between a base class, which fixes the steps of a refresh, and groups that
 * measure and place their content. Rows and columns share one implementation that differs in its
 * direction, while the grid works with cells of equal size. Elements supply sizes, and the groups
 * read them or ignore them: a row adds them up, a grid counts cells instead.
 */
#pragma once

// Rows, columns and grids that place their elements, but never resize them.

#include "client/ui/layout/LoomLayoutGroup.h"

namespace Tallow {

// An element whose size is that of its rectangle, or a fixed value.
class LightweightLayoutElement final : public LoomLayoutElementBase {
  public:
    enum class DimensionOption { RectSize, FixedSize };
    struct DimensionSettings {
        DimensionOption Setting = DimensionOption::RectSize;
        // Used with FixedSize alone. OnCreated raises a negative value to 0.
        float Value = 0;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("Setting", &T::Setting)("Value", &T::Value);
        }
    };

    DimensionSettings WidthSettings, HeightSettings;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("WidthSettings", &T::WidthSettings)("HeightSettings", &T::HeightSettings);
    }

    float Size(Engine::Axis axis) const override;
    Engine::LayoutSizes Sizes(Engine::Axis axis) const override { return {Size(axis), Size(axis), 1}; }
    // Sets the preferred size. Does nothing for the other sizes.
    void SetSize(Engine::Axis axis, float Engine::LayoutSizes::* size, float value) override;

    void OnCreated() override;
    void OnRectChanged() override;

  private:
    DimensionSettings& SettingsOf(Engine::Axis axis);

    // The size last seen by OnCreated or OnRectChanged, kept so that a change of the rectangle
    // which leaves the size alone isn't reported.
    float _seenRectSize[2] = {};  // indexed by axis
};

// Runs the refresh for its subclasses, which supply GetTotalContentSize and PlaceElements.
class LightweightLayoutGroup : public LoomLayoutGroup {
  public:
    // On a fitted axis the rectangle takes the size of the content plus padding. On the other axes
    // it keeps its size, and the content is aligned within it.
    bool FitWidthToContent = false, FitHeightToContent = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LoomLayoutGroup::Fields(f);
        f("FitWidthToContent", &T::FitWidthToContent)("FitHeightToContent", &T::FitHeightToContent);
    }

  protected:
    // Must leave out the padding, which FitTo adds.
    virtual Engine::Vector2 GetTotalContentSize() const = 0;
    // Called after fitting, with the size measured before it.
    virtual void PlaceElements(Engine::Vector2 contentSize) = 0;

    bool FollowsElementSize(Engine::Axis axis) const override { return Fits(axis); }

  private:
    bool Fits(Engine::Axis axis) const;
    // Final, so that subclasses can't change the order of measuring, fitting and placing.
    void RefreshLayout() final;
};

// A row or a column. Inactive elements take no space in it.
class LightweightHorizontalOrVerticalLayoutGroup : public LightweightLayoutGroup {
  public:
    // Lies between neighbours, not before the first or after the last element.
    float Spacing = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LightweightLayoutGroup::Fields(f);
        f("m_Spacing", &T::Spacing);
    }

  protected:
    explicit LightweightHorizontalOrVerticalLayoutGroup(Engine::Axis direction) : _direction(direction) {}

  private:
    Engine::Vector2 GetTotalContentSize() const override;
    void PlaceElements(Engine::Vector2 contentSize) override;
    bool FollowsElementSize(Engine::Axis axis) const override;

    // The axis along which elements follow one another. On the other axis, the largest element
    // determines the content size.
    const Engine::Axis _direction;
};

class LightweightHorizontalLayoutGroup final : public LightweightHorizontalOrVerticalLayoutGroup {
  public:
    LightweightHorizontalLayoutGroup()
        : LightweightHorizontalOrVerticalLayoutGroup(Engine::Axis::Horizontal) {}
};

class LightweightVerticalLayoutGroup final : public LightweightHorizontalOrVerticalLayoutGroup {
  public:
    LightweightVerticalLayoutGroup() : LightweightHorizontalOrVerticalLayoutGroup(Engine::Axis::Vertical) {}
};

// A grid. Inactive elements have a cell in it, too.
class LightweightGridLayoutGroup final : public LightweightLayoutGroup {
  public:
    // PlaceElements calculates with these values: odd ones lie on the right, and the last two at
    // the bottom. Keep the order.
    enum class Corner { UpperLeft, UpperRight, LowerLeft, LowerRight };
    enum class GridConstraint { Flexible, FixedColumnCount, FixedRowCount };
    struct ConstraintSettings {
        GridConstraint Constraint = GridConstraint::Flexible;
        // The number of columns or rows, depending on Constraint. Flexible ignores it. CellsAlong
        // limits it to the range from 1 to the number of elements.
        int ConstraintCount = 0;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("Constraint", &T::Constraint)("ConstraintCount", &T::ConstraintCount);
        }
    };

    Engine::Vector2 CellSize{100, 100}, Spacing;
    Corner StartCorner = Corner::UpperLeft;
    // The axis that is filled before the next line starts. For a Flexible grid, the group's size
    // along it also determines how many cells fit.
    Engine::Axis StartAxis = Engine::Axis::Horizontal;
    ConstraintSettings ConstraintSetting;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LightweightLayoutGroup::Fields(f);
        f("CellSize", &T::CellSize)("Spacing", &T::Spacing)("StartCorner", &T::StartCorner);
        f("StartAxis", &T::StartAxis)("ConstraintSetting", &T::ConstraintSetting);
    }

  private:
    // The number of columns for the horizontal axis, of rows for the vertical one.
    int CellsAlong(Engine::Axis axis) const;
    Engine::Vector2 GetTotalContentSize() const override;
    void PlaceElements(Engine::Vector2 contentSize) override;
};

}  // namespace Tallow
