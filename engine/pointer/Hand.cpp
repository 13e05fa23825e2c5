#include "engine/pointer/Hand.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/Frame.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Pointers.h"
#include "engine/render/Offscreen.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace Engine {

namespace {

constexpr int kFramesOfADrag = 8;
constexpr float kSecondsToComeToRest = 1;

void CollectNamed(std::span<SceneObject* const> objects, std::string_view path,
                  std::vector<SceneObject*>& found) {
    const size_t slash = path.find('/');
    for (SceneObject* object : objects) {
        if (!object->IsActive()) continue;
        if (object->Name() == path.substr(0, slash)) {
            if (slash != path.npos)
                CollectNamed(object->Children(), path.substr(slash + 1), found);
            else if (std::ranges::count(found, object) == 0)
                found.push_back(object);
        }
        CollectNamed(object->Children(), path, found);
    }
}

// Returns why a touch in the middle of the object reaches neither the object nor the control or list around
// it. Returns an empty text if the touch reaches one of them.
std::string WhyUntouchable(const SceneObject& object) {
    const Vector2 point = Canvas::ScreenRectOf(object).Center();
    if (!Rect{0, 0, float(Screen::Width()), float(Screen::Height())}.Contains(point))
        return "is off the screen";
    if (Pointers::IsUncovered(object)) return "";
    SceneObject* hit = Pointers::FindHit(point);
    if (!hit) return "catches no touch";

    SceneObject* self = const_cast<SceneObject*>(&object);
    const SceneObject* control = Pointers::FindHandler<IClickHandler>(self);
    const bool isSameTarget = control ? control == Pointers::FindHandler<IClickHandler>(hit)
                                      : object.IsBelow(*hit) && Pointers::FindHandler<IDragHandler>(hit);
    return isSameTarget ? "" : "is covered by " + hit->Path();
}

}  // namespace

Hand::Hand(std::function<void()> frame, int pointer) : _frame(std::move(frame)), _pointer(pointer) {
    if (!_frame) _frame = [] { Step(kFrameTime); };
}

std::vector<SceneObject*> Hand::FindAll(std::string_view name) {
    std::vector<SceneObject*> found;
    CollectNamed(SceneObject::Roots(), name, found);
    return found;
}

SceneObject& Hand::Find(std::string_view name) {
    const std::vector<SceneObject*> found = FindAll(name);
    if (found.empty()) throw std::runtime_error("No active object is called \"" + std::string(name) + "\"");
    for (SceneObject* object : found)
        if (WhyUntouchable(*object).empty()) return *object;
    return *found.front();
}

bool Hand::CanTouch(std::string_view name) {
    return !FindAll(name).empty() && WhyUntouchable(Find(name)).empty();
}

Vector2 Hand::PointOf(std::string_view name) { return PointOf(Find(name)); }

Vector2 Hand::PointOf(const SceneObject& object) {
    const std::string reason = WhyUntouchable(object);
    if (!reason.empty()) throw std::runtime_error(object.Path() + " " + reason);
    return Canvas::ScreenRectOf(object).Center();
}

std::string Hand::Read(std::string_view name) {
    const SceneObject& object = Find(name);
    const Label* label = object.GetBelow<Label>();
    if (!label) throw std::runtime_error(object.Path() + " has no label");
    return label->Text();
}

void Hand::Tap(Vector2 point) {
    Press(point);
    Release();
}

void Hand::Drag(Vector2 from, Vector2 way) {
    Press(from);
    MoveTo(from + way, kFramesOfADrag);
    Wait(kSecondsToComeToRest);
    Release();
}

void Hand::Flick(std::string_view name, Vector2 way) {
    Press(PointOf(name));
    MoveTo(_position + way, kFramesOfADrag);
    Release();
}

void Hand::TurnWheel(std::string_view name, Vector2 notches) {
    Input::Post({.kind = InputEvent::Kind::Wheel, .position = PointOf(name), .wheel = notches});
    _frame();
}

void Hand::Press(Vector2 point) {
    _position = point;
    Post(InputEvent::Kind::PointerDown);
}

void Hand::MoveTo(Vector2 point, int frames) {
    const Vector2 from = _position;
    for (int frame = 1; frame <= frames; ++frame) {
        _position = Lerp(from, point, float(frame) / frames);
        Post(InputEvent::Kind::PointerMove);
    }
}

void Hand::Release() { Post(InputEvent::Kind::PointerUp); }

void Hand::Type(std::string_view text) {
    if (!Pointers::Selected()) throw std::runtime_error("Nothing is selected to type into");
    Input::Post({.kind = InputEvent::Kind::Text, .text = std::string(text)});
    _frame();
}

void Hand::PressKey(Key key, Key modifier) {
    if (modifier != Key::None) Input::Post({.kind = InputEvent::Kind::KeyDown, .key = modifier});
    Input::Post({.kind = InputEvent::Kind::KeyDown, .key = key});
    _frame();
    Input::Post({.kind = InputEvent::Kind::KeyUp, .key = key});
    if (modifier != Key::None) Input::Post({.kind = InputEvent::Kind::KeyUp, .key = modifier});
    _frame();
}

void Hand::Wait(float seconds) {
    for (long frames = std::lround(seconds / kFrameTime); frames > 0; --frames)
        _frame();
}

Image Hand::TakePicture(float dt) {
    const Rect safeArea = Screen::SafeArea();
    const Offscreen offscreen(Screen::Width(), Screen::Height());
    Screen::SetSafeArea(safeArea);
    Step(dt);
    return offscreen.Read();
}

void Hand::Post(InputEvent::Kind kind) {
    Input::Post({.kind = kind, .pointer = _pointer, .position = _position});
    _frame();
}

}  // namespace Engine
