#include "engine/controls/ScrollRect.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/Bounds.h"
#include "engine/math/Scalar.h"
#include "engine/ui/Canvas.h"

namespace Engine {

AUTHORED(ScrollRect);

namespace {

constexpr float kLeastMove = 0.01f;  // smaller moves count as rounding errors
constexpr float kLeastSpeed = 1;

// Returns how far the content follows if it is dragged `overStretching` past its end: less and less, like a
// rubber band.
float RubberDelta(float overStretching, float viewSize) {
    if (viewSize <= 0) return 0;
    return std::copysign((1 - 1 / (std::abs(overStretching) * 0.55f / viewSize + 1)) * viewSize,
                         overStretching);
}

}  // namespace

void ScrollRect::SetViewport(SceneObject* viewport) {
    _viewport = viewport;
    SetLayoutDirty();
}

// ---- Where the content is

Rect ScrollRect::MeasureContent() const { return Content ? BoundsWithin(Viewport(), *Content) : Rect{}; }

void ScrollRect::MeasureBounds() {
    _viewBounds = Viewport().LocalRect();
    _contentBounds = MeasureContent();
}

void ScrollRect::UpdateBounds() {
    MeasureBounds();
    if (!Content) return;
    OnBoundsUpdated(_viewBounds, _contentBounds);

    const Vector2 size{std::max(_viewBounds.width, _contentBounds.width),
                       std::max(_viewBounds.height, _contentBounds.height)};
    const Vector2 min = _contentBounds.Min() - (size - _contentBounds.Size()) * Content->Pivot();
    _contentBounds = {min.x, min.y, size.x, size.y};
}

Vector2 ScrollRect::CalculateOffset(Vector2 delta) const {
    if (Movement == MovementType::Unrestricted) return {};
    const Vector2 atMin = _viewBounds.Min() - (_contentBounds.Min() + delta);
    const Vector2 atMax = _viewBounds.Max() - (_contentBounds.Max() + delta);
    Vector2 offset;
    if (Horizontal) offset.x = atMin.x < -kLeastMove ? atMin.x : atMax.x > kLeastMove ? atMax.x : 0;
    if (Vertical) offset.y = atMax.y > kLeastMove ? atMax.y : atMin.y < -kLeastMove ? atMin.y : 0;
    return offset;
}

void ScrollRect::SetContentAnchoredPosition(Vector2 position) {
    const Vector2 current = Content->AnchoredPosition();
    position = {Horizontal ? position.x : current.x, Vertical ? position.y : current.y};
    if (position == current) return;
    Content->SetAnchoredPosition(position);
    UpdateBounds();
}

void ScrollRect::ShiftContent(Vector2 delta) {
    Content->SetAnchoredPosition(Content->AnchoredPosition() + delta);
    _previousPosition += delta;
    _dragStartPosition += delta;
}

Vector2 ScrollRect::NormalizedPosition() {
    UpdateBounds();
    auto along = [&](Axis axis) {
        const float hidden = Along(_contentBounds.Size() - _viewBounds.Size(), axis);
        const float passed = Along(_viewBounds.Min() - _contentBounds.Min(), axis);
        return hidden > 0 ? passed / hidden : passed > 0 ? 1.0f : 0.0f;
    };
    return {along(Axis::Horizontal), along(Axis::Vertical)};
}

void ScrollRect::SetNormalizedPosition(Vector2 position) {
    for (Axis axis : kAxes)
        SetNormalizedPosition(axis, Along(position, axis));
}

void ScrollRect::SetNormalizedPosition(Axis axis, float position) {
    if (!Content || !std::isfinite(position)) return;
    EnsureLayout();
    UpdateBounds();
    const float hidden = Along(_contentBounds.Size() - _viewBounds.Size(), axis);
    const float move = Along(_viewBounds.Min() - _contentBounds.Min(), axis) - position * hidden;
    if (std::abs(move) <= kLeastMove) return;
    Content->SetAnchoredPosition(Content->AnchoredPosition() + With({}, axis, move));
    Velocity = With(Velocity, axis, 0);
    UpdateBounds();
}

// ---- Frames

void ScrollRect::OnEnabled() {
    LayoutController::OnEnabled();
    ListenToBars(true);
}

void ScrollRect::OnDisabled() {
    ListenToBars(false);
    _hasHadLayout = false;
    _isDragging = false;
    Velocity = {};
    LayoutController::OnDisabled();
}

void ScrollRect::OnLateFrame() {
    if (!Content) return;
    EnsureLayout();
    UpdateBarVisibility();
    UpdateBounds();
    const float dt = Time::RealDelta();
    const Vector2 offset = CalculateOffset({});
    if (dt > 0 && !_isDragging && (offset != Vector2{} || Velocity != Vector2{})) Glide(offset, dt);
    if (dt > 0 && _isDragging && Inertia)
        Velocity =
            Lerp(Velocity, (Content->AnchoredPosition() - _previousPosition) / dt, std::min(dt * 10, 1.0f));

    if (_viewBounds == _previousViewBounds && _contentBounds == _previousContentBounds &&
        Content->AnchoredPosition() == _previousPosition)
        return;
    UpdateBars(offset);
    ValueChanged.Raise(NormalizedPosition());
    NotePrevious();
}

void ScrollRect::Glide(Vector2 offset, float dt) {
    const Vector2 current = Content->AnchoredPosition();
    Vector2 position = current;
    for (Axis axis : kAxes) {
        float place = Along(current, axis);
        float speed = Along(Velocity, axis);
        if (Movement == MovementType::Elastic && Along(offset, axis) != 0) {
            const float edge = place + Along(offset, axis);
            if (Elasticity > 0) place = SmoothDamp(place, edge, speed, Elasticity, dt);
            // Sets the position to the edge when it is near, because the spring alone would never arrive
            // there.
            if (Elasticity <= 0 || std::abs(edge - place) < 5 * kLeastMove) {
                place = edge;
                speed = 0;
            }
        } else {
            speed = Inertia ? speed * std::pow(DecelerationRate, dt) : 0;
            if (std::abs(speed) < kLeastSpeed) speed = 0;
            place += speed * dt;
        }
        position = With(position, axis, place);
        Velocity = With(Velocity, axis, speed);
    }
    if (Movement == MovementType::Clamped) position += CalculateOffset(position - current);
    SetContentAnchoredPosition(position);
}

void ScrollRect::NotePrevious() {
    _previousPosition = Content ? Content->AnchoredPosition() : Vector2{};
    _previousViewBounds = _viewBounds;
    _previousContentBounds = _contentBounds;
}

// ---- Pointers

void ScrollRect::OnInitializePotentialDrag(const PointerEvent&) { Velocity = {}; }

void ScrollRect::OnBeginDrag(const PointerEvent& event) {
    const std::optional<Vector2> cursor = Canvas::ScreenToLocal(Viewport(), event.position);
    if (!IsActive() || !Content || !cursor) return;
    UpdateBounds();
    _dragStartCursor = *cursor;
    _dragStartPosition = Content->AnchoredPosition();
    _isDragging = true;
}

void ScrollRect::OnDrag(const PointerEvent& event) {
    const std::optional<Vector2> cursor = Canvas::ScreenToLocal(Viewport(), event.position);
    if (!_isDragging || !Content || !cursor) return;
    UpdateBounds();
    Vector2 position = _dragStartPosition + (*cursor - _dragStartCursor);
    const Vector2 offset = CalculateOffset(position - Content->AnchoredPosition());
    position += offset;
    if (Movement == MovementType::Elastic)
        position -= {RubberDelta(offset.x, _viewBounds.width), RubberDelta(offset.y, _viewBounds.height)};
    SetContentAnchoredPosition(position);
}

void ScrollRect::OnEndDrag(const PointerEvent&) { _isDragging = false; }

bool ScrollRect::CanFollow(Vector2 way) const {
    return Horizontal == Vertical || Horizontal == (std::abs(way.x) > std::abs(way.y));
}

void ScrollRect::OnScroll(const PointerEvent& event) {
    if (!IsActive() || !Content) return;
    EnsureLayout();
    UpdateBounds();
    Vector2 delta{event.wheel.x, -event.wheel.y};
    if (Horizontal != Vertical) {
        const Axis axis = Horizontal ? Axis::Horizontal : Axis::Vertical;
        const float along = Along(delta, axis);
        const float across = Along(delta, Across(axis));
        delta = With({}, axis, std::abs(across) > std::abs(along) ? across : along);
    }
    delta *= ScrollSensitivity;
    if (Movement == MovementType::Clamped) delta += CalculateOffset(delta);
    SetContentAnchoredPosition(Content->AnchoredPosition() + delta);
    UpdateBounds();
}

// ---- Layout

void ScrollRect::EnsureLayout() {
    if (!_hasHadLayout) Layout::Update();
}

void ScrollRect::Arrange(Axis axis) {
    if (!Content) return;
    if (axis == Axis::Horizontal) return FitViewport();
    FitBars();
    MeasureBounds();
}

void ScrollRect::OnAfterLayout() {
    UpdateBounds();
    UpdateBars({});
    NotePrevious();
    _hasHadLayout = true;
}

}  // namespace Engine
