#include "engine/pointer/Pointers.h"

#include <algorithm>
#include <deque>

#include "engine/core/Frame.h"
#include "engine/pointer/PointerTrack.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace Engine {

namespace {

using Kind = InputEvent::Kind;

int dragThreshold = 10;
bool isMultiTouchOn = true;
std::deque<PointerTrack> tracks;

Ref<SceneObject> selected;
Pointers::Receivers<ISelectHandler> selectHandlers;
// The modifier keys at the time of the current event. Input only knows them as they are at the end of
// the frame.
KeyPress modifiers;

PointerTrack& TrackOf(int pointer) {
    auto found = std::ranges::find(tracks, pointer, &PointerTrack::Pointer);
    return found != tracks.end() ? *found : tracks.emplace_back(pointer);
}

const std::vector<Graphic*>& TouchedAt(Vector2 screen) {
    static std::vector<Graphic*> touched;
    touched.clear();
    Canvas::FindTouched(screen, touched);
    return touched;
}

void OnPointerDown(PointerTrack& track, Vector2 position) {
    Pointers::AnyPress().Raise(position);
    // If the last press of this pointer has not ended, the event of its release was lost.
    if (track.IsDown()) track.Cancel();
    SceneObject* hit = Pointers::FindHit(position);
    auto isInTheWay = [&](const PointerTrack& other) {
        return other.IsDown() && (!isMultiTouchOn || other.Occupies(hit));
    };
    if (std::ranges::any_of(tracks, isInTheWay)) return;
    track.MoveTo(position);
    track.Press();
}

void OnPointer(const InputEvent& event) {
    if (event.button != InputEvent::kLeft) return;
    PointerTrack& track = TrackOf(event.pointer);
    if (event.kind == Kind::PointerDown) return OnPointerDown(track, event.position);
    if (event.pointer != InputEvent::kMouse && !track.IsDown()) return;  // this finger's press was ignored
    track.MoveTo(event.position);
    if (event.kind == Kind::PointerUp) track.Release();
    if (event.kind == Kind::Wheel) track.TurnWheel(event.wheel);
}

void OnKey(Key key, bool isDown) {
    if (key == Key::LeftShift || key == Key::RightShift) modifiers.withShift = isDown;
    if (IsControl(key)) modifiers.withControl = isDown;
    if (!isDown || !selected) return;

    Pointers::Receivers<IKeyHandler>(selected).Tell(
        &IKeyHandler::OnKey, KeyPress{key, modifiers.withShift, modifiers.withControl});
    if (key == Key::Enter && Input::WentDown(key) && selected && Pointers::IsUncovered(*selected))
        Pointers::Receivers<ISubmitHandler>(selected).Tell(&ISubmitHandler::OnSubmit, PointerEvent{});
}

void Handle(const InputEvent& event) {
    switch (event.kind) {
        case Kind::PointerDown:
        case Kind::PointerMove:
        case Kind::PointerUp:
        case Kind::Wheel:
            return OnPointer(event);
        case Kind::PointerCancel:
            return TrackOf(event.pointer).Cancel();
        case Kind::KeyDown:
        case Kind::KeyUp:
            return OnKey(event.key, event.kind == Kind::KeyDown);
        case Kind::Text:
            return Pointers::Receivers<IKeyHandler>(selected).Tell(&IKeyHandler::OnText, event.text);
        case Kind::FocusLost:
        case Kind::Paused:
            modifiers = {};
            return Pointers::CancelAll();
        default:
            return;
    }
}

void RunPointerEvents() {
    if (selectHandlers.AreGone()) Pointers::Select(nullptr);
    for (PointerTrack& track : tracks)
        track.Refresh();
    for (const InputEvent& event : Input::Events())
        Handle(event);
}

[[maybe_unused]] const bool isPointerStepSet =
    (SetFrameStep(FrameStep::PointerEvents, RunPointerEvents), true);

}  // namespace

int Pointers::DragThreshold() { return dragThreshold; }
void Pointers::SetDragThreshold(int pixels) { dragThreshold = pixels; }
void Pointers::SetMultiTouch(bool isOn) { isMultiTouchOn = isOn; }

EventList<Vector2>& Pointers::AnyPress() {
    static EventList<Vector2> event;
    return event;
}

void Pointers::CancelAll() {
    for (PointerTrack& track : tracks)
        track.Cancel();
}

void Pointers::FindHits(Vector2 screen, std::vector<SceneObject*>& hits) {
    for (Graphic* graphic : TouchedAt(screen))
        hits.push_back(&graphic->Object());
}

SceneObject* Pointers::FindHit(Vector2 screen) {
    const std::vector<Graphic*>& touched = TouchedAt(screen);
    return touched.empty() ? nullptr : &touched.front()->Object();
}

bool Pointers::IsUncovered(const SceneObject& object) {
    const SceneObject* hit = FindHit(Canvas::ScreenRectOf(object).Center());
    return hit && (hit == &object || hit->IsBelow(object));
}

SceneObject* Pointers::Selected() { return selected; }

void Pointers::Select(SceneObject* object, const PointerEvent& cause) {
    if (object && object == selected) return;
    const Ref<SceneObject> next = object;
    selected = next;
    std::exchange(selectHandlers, {}).Tell(&ISelectHandler::OnDeselect, cause);
    if (selected != next) return;  // an OnDeselect has selected another object
    selectHandlers = Receivers<ISelectHandler>(next);
    selectHandlers.Tell(&ISelectHandler::OnSelect, cause);
}

}  // namespace Engine
