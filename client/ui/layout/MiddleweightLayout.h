#pragma once

// Rows and columns that share their space among their elements.

#include "client/ui/layout/LoomLayoutGroup.h"
#include "engine/layout/LayoutElement.h"

namespace Tallow {

class MiddleweightLayoutElement final : public LoomLayoutElementBase {
  public:
    // If true, sizes that aren't set come from the engine's LayoutElement.
    bool FallbackOnEngineLayoutElement = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        using Sizes = Engine::LayoutSizes;
        f("FallbackOnEngineLayoutElement", &T::FallbackOnEngineLayoutElement);
        auto width = f.Within(&T::_width);
        width("m_MinWidth", &Sizes::min)("m_PreferredWidth", &Sizes::preferred)("m_FlexibleWidth",
                                                                                &Sizes::flexible);
        auto height = f.Within(&T::_height);
        height("m_MinHeight", &Sizes::min)("m_PreferredHeight", &Sizes::preferred);
        height("m_FlexibleHeight", &Sizes::flexible);
    }

    float Size(Engine::Axis axis) const override { return Along(_sizeAtCreation, axis); }
    Engine::LayoutSizes Sizes(Engine::Axis axis) const override;
    void SetSize(Engine::Axis axis, float Engine::LayoutSizes::* size, float value) override;

    void OnCreated() override { _sizeAtCreation = Object().Size(); }

  private:
    Engine::LayoutSizes _width, _height;
    Engine::Vector2 _sizeAtCreation;
};

// Gives each element its preferred size if there is room, or else at least its minimum size. Always set both,
// because a preferred size that isn't set is 0.
class MiddleweightHorizontalOrVerticalLayoutGroup : public LoomLayoutGroup {
  public:
    Engine::Fit HorizontalFit = Engine::Fit::None, VerticalFit = Engine::Fit::None;
    float Spacing = 0;
    bool ControlsSizeAcross = false;
    bool ChildForceExpandWidth = false, ChildForceExpandHeight = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LoomLayoutGroup::Fields(f);
        f("HorizontalFit", &T::HorizontalFit)("VerticalFit", &T::VerticalFit)("m_Spacing", &T::Spacing);
        f("m_ChildForceExpandWidth", &T::ChildForceExpandWidth);
        f("m_ChildForceExpandHeight", &T::ChildForceExpandHeight);
    }

  protected:
    explicit MiddleweightHorizontalOrVerticalLayoutGroup(Engine::Axis direction) : _direction(direction) {}

  private:
    void RefreshLayout() override;
    bool FollowsElementSize(Engine::Axis axis) const override;

    Engine::Fit FitOf(Engine::Axis axis) const;
    bool ForcesExpand(Engine::Axis axis) const;
    void CalculateLayoutProperties(Engine::Axis axis);
    // Appends to `sizes` the length of each element along `_direction`. Returns the length of the whole line.
    float CalculateElementSizes(std::vector<float>& sizes) const;
    float CalculateElementSizeAcrossAxis(const Element& element) const;

    const Engine::Axis _direction;
};

class MiddleweightHorizontalLayoutGroup final : public MiddleweightHorizontalOrVerticalLayoutGroup {
  public:
    MiddleweightHorizontalLayoutGroup()
        : MiddleweightHorizontalOrVerticalLayoutGroup(Engine::Axis::Horizontal) {}

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        MiddleweightHorizontalOrVerticalLayoutGroup::Fields(f);
        f("m_ControlChildHeight", &T::ControlsSizeAcross);
    }
};

class MiddleweightVerticalLayoutGroup final : public MiddleweightHorizontalOrVerticalLayoutGroup {
  public:
    MiddleweightVerticalLayoutGroup() : MiddleweightHorizontalOrVerticalLayoutGroup(Engine::Axis::Vertical) {}

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        MiddleweightHorizontalOrVerticalLayoutGroup::Fields(f);
        f("m_ControlChildWidth", &T::ControlsSizeAcross);
    }
};

}  // namespace Tallow
