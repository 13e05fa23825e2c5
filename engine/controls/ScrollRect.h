#pragma once

#include "engine/controls/Slider.h"
#include "engine/layout/Layout.h"
#include "engine/math/Rect.h"

namespace Engine {

// What a ScrollRect does when the player drags the content beyond its edge.
enum class MovementType { Unrestricted, Elastic, Clamped };

enum class ScrollbarVisibility { Permanent, AutoHide, AutoHideAndExpandViewport };

// Moves a content within a viewport: by dragging, with inertia, by the wheel and by scroll bars. To hide
// what is outside of the viewport, add a mask to it. To let the player also drag in the gaps between the
// content's graphics, add a graphic to the viewport.
class ScrollRect : public LayoutController, public IDragHandler, public IWheelHandler {
  public:
    // Lets the content move before other components get OnLateFrame, because lists create the rows that are
    // in view in their OnLateFrame.
    static constexpr int FrameOrder = -10;

    Ref<SceneObject> Content;
    bool Horizontal = true, Vertical = true;
    MovementType Movement = MovementType::Elastic;
    float Elasticity = 0.1f;  // roughly how many seconds it takes to spring back
    bool Inertia = true;
    float DecelerationRate = 0.135f;  // the fraction of the velocity that is left after a second
    float ScrollSensitivity = 1;
    Vector2 Velocity;  // in canvas units per second
    // Raised during OnLateFrame, with the normalized position.
    EventList<Vector2> ValueChanged;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("content", &T::Content)("viewport", &T::_viewport);
        f("horizontal", &T::Horizontal)("vertical", &T::Vertical)("movementType", &T::Movement);
        f("elasticity", &T::Elasticity)("inertia", &T::Inertia)("decelerationRate", &T::DecelerationRate);
        f("scrollSensitivity", &T::ScrollSensitivity)("onValueChanged", &T::ValueChanged);
        auto horizontal = f.Within(&T::_horizontalBar);
        horizontal("horizontalScrollbar", &Bar::control)("horizontalScrollbarVisibility", &Bar::visibility);
        horizontal("horizontalScrollbarSpacing", &Bar::spacing);
        auto vertical = f.Within(&T::_verticalBar);
        vertical("verticalScrollbar", &Bar::control)("verticalScrollbarVisibility", &Bar::visibility);
        vertical("verticalScrollbarSpacing", &Bar::spacing);
    }

    SceneObject& Viewport() const { return _viewport ? *_viewport : Object(); }
    void SetViewport(SceneObject* viewport);
    void SetScrollbar(Axis axis, Scrollbar* scrollbar, ScrollbarVisibility visibility, float spacing = 0);

    bool Scrolls(Axis axis) const { return axis == Axis::Horizontal ? Horizontal : Vertical; }
    bool IsDragging() const { return _isDragging; }
    virtual void StopMovement() { Velocity = {}; }

    // 0 shows the left or lower end of the content, 1 the right or upper end.
    Vector2 NormalizedPosition();
    float NormalizedPosition(Axis axis) { return Along(NormalizedPosition(), axis); }
    void SetNormalizedPosition(Vector2 position);
    void SetNormalizedPosition(Axis axis, float position);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

    void OnInitializePotentialDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    bool CanFollow(Vector2 way) const override;
    void OnScroll(const PointerEvent& event) override;

    void OnBeforeLayout() override;
    void Arrange(Axis axis) override;
    void OnAfterLayout() override;

  protected:
    // Called by UpdateBounds, after it has measured the bounds. Both rectangles are in the units of the
    // viewport. If the content is smaller than the view, its bounds are enlarged after this call. If you
    // change the content here, call MeasureContentAgain.
    virtual void OnBoundsUpdated([[maybe_unused]] Rect view, [[maybe_unused]] Rect content) {}
    // Nothing calls this function.
    virtual void OnBoundsUpdateComplete([[maybe_unused]] Rect view, [[maybe_unused]] Rect content) {}
    virtual void SetContentAnchoredPosition(Vector2 position);

    void UpdateBounds();
    void MeasureContentAgain() { _contentBounds = MeasureContent(); }
    // If the content moved by `delta`, it might no longer cover the view. Returns the further move that
    // would make it cover the view again.
    Vector2 CalculateOffset(Vector2 delta) const;
    // Moves the content without an effect on the velocity or on a drag that is going on.
    void ShiftContent(Vector2 delta);

  private:
    struct Bar {
        Ref<Scrollbar> control;
        ScrollbarVisibility visibility = ScrollbarVisibility::Permanent;
        float spacing = 0;

        int listening = 0;
        bool expandsViewport = false;  // whether the viewport gets the bar's room while the bar is hidden
        float room = 0;                // the length that the bar takes from the viewport
    };

    Rect MeasureContent() const;
    void MeasureBounds();
    void EnsureLayout();
    void Glide(Vector2 offset, float dt);
    void NotePrevious();

    // ---- Defined in ScrollRectBars.cpp
    Bar& BarOf(Axis axis) { return axis == Axis::Horizontal ? _horizontalBar : _verticalBar; }
    void ListenToBars(bool listens);
    bool NeedsScrolling(Axis axis) const;
    void UpdateBars(Vector2 offset);
    void UpdateBarVisibility();
    void FitViewport();
    void FitBars();

    Ref<SceneObject> _viewport;
    Bar _horizontalBar, _verticalBar;

    Rect _viewBounds, _contentBounds;
    Rect _previousViewBounds, _previousContentBounds;
    Vector2 _previousPosition;
    Vector2 _dragStartCursor, _dragStartPosition;
    bool _isDragging = false;
    bool _hasHadLayout = false;
};

}  // namespace Engine
