#include "engine/controls/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/Canvas.h"

namespace Engine {

AUTHORED(Slider);
AUTHORED(Scrollbar);

void TrackControl::OnEnabled() {
    Selectable::OnEnabled();
    ShowValue();
}

void TrackControl::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    TakeKeys(event);
    const std::optional<float> place = PlaceOf(event.position);
    if (!place || !CanBeUsed()) return;
    const bool isOnHandle = Handle && Canvas::RectContains(*Handle, event.position);
    _grip = isOnHandle ? *place - HandleMiddle() : 0;
    if (!isOnHandle) MoveHandleMiddle(*place);
}

void TrackControl::OnDrag(const PointerEvent& event) {
    const std::optional<float> place = PlaceOf(event.position);
    if (place && CanBeUsed()) MoveHandleMiddle(*place - _grip);
}

void TrackControl::Stretch(SceneObject* part, float from, float to) const {
    if (part)
        part->SetAnchors(With(part->AnchorMin(), Direction, from), With(part->AnchorMax(), Direction, to));
}

std::optional<float> TrackControl::PlaceOf(Vector2 screen) const {
    const SceneObject& track = Handle && Handle->Parent() ? *Handle->Parent() : Object();
    const std::optional<Vector2> point = Canvas::ScreenToLocal(track, screen);
    const float length = Along(track.Size(), Direction);
    if (!point || length <= 0) return std::nullopt;
    return Along(*point - track.LocalRect().Min(), Direction) / length;
}

void Slider::SetValue(float value) {
    if (std::isnan(value)) return;
    value = std::clamp(WholeNumbers ? std::round(value) : value, _min, std::max(_min, _max));
    const bool isNew = std::exchange(_value, value) != value;
    ShowValue();
    if (isNew) ValueChanged.Raise(value);
}

void Slider::SetRange(float min, float max) {
    _min = min;
    _max = max;
    SetValue(_value);
}

void Slider::OnKey(const KeyPress& press) {
    if (!CanBeUsed()) return;
    const float step = WholeNumbers ? 1 : (_max - _min) / 10;
    if (press.key == Key::Right || press.key == Key::Up) SetValue(_value + step);
    if (press.key == Key::Left || press.key == Key::Down) SetValue(_value - step);
}

float Slider::HandleMiddle() const { return _max > _min ? (_value - _min) / (_max - _min) : 0; }
void Slider::MoveHandleMiddle(float place) { SetValue(std::lerp(_min, _max, place)); }

void Slider::ShowValue() {
    Stretch(Fill, 0, HandleMiddle());
    Stretch(Handle, HandleMiddle(), HandleMiddle());
}

void Scrollbar::SetValue(float value) {
    const float before = _value;
    Show(value, _size);
    if (_value != before) ValueChanged.Raise(_value);
}

void Scrollbar::Show(float value, float size) {
    _value = std::clamp(value, 0.0f, 1.0f);
    _size = std::clamp(size, 0.0f, 1.0f);
    ShowValue();
}

void Scrollbar::MoveHandleMiddle(float place) {
    if (_size < 1) SetValue((place - _size / 2) / (1 - _size));
}

void Scrollbar::ShowValue() { Stretch(Handle, HandleMiddle() - _size / 2, HandleMiddle() + _size / 2); }

}  // namespace Engine
