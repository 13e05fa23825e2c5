#include "engine/platform/Input.h"

#include <bitset>
#include <utility>
#include <vector>

#include "engine/core/Frame.h"
#include "engine/platform/Focus.h"

namespace Engine {
namespace {

std::vector<InputEvent> posted, events;
std::bitset<size_t(Key::Count)> keysDown, keysWentDown, keysWentUp;
Vector2 pointerPosition;
bool hasFocus = true;

void Apply(const InputEvent& event) {
    size_t key = size_t(event.key);
    switch (event.kind) {
        case InputEvent::Kind::PointerDown:
        case InputEvent::Kind::PointerMove:
        case InputEvent::Kind::PointerUp:
            pointerPosition = event.position;
            break;
        case InputEvent::Kind::KeyDown:
            // While a key is held, it sends KeyDown again and again. Only the first KeyDown counts as a
            // press.
            if (!keysDown[key]) keysWentDown[key] = true;
            keysDown[key] = true;
            break;
        case InputEvent::Kind::KeyUp:
            keysWentUp[key] = true;
            keysDown[key] = false;
            break;
        case InputEvent::Kind::FocusGained:
        case InputEvent::Kind::FocusLost:
            hasFocus = event.kind == InputEvent::Kind::FocusGained;
            break;
        default:
            break;
    }
}

void BeginFrame() {
    events = std::exchange(posted, {});
    keysWentDown.reset();
    keysWentUp.reset();
    for (const InputEvent& event : events)
        Apply(event);
}

}  // namespace

bool HasFocus() { return hasFocus; }

std::span<const InputEvent> Input::Events() { return events; }
bool Input::IsDown(Key key) { return keysDown[size_t(key)]; }
bool Input::WentDown(Key key) { return keysWentDown[size_t(key)]; }
bool Input::WentUp(Key key) { return keysWentUp[size_t(key)]; }
Vector2 Input::PointerPosition() { return pointerPosition; }

void Input::Post(InputEvent event) {
    SetFrameStep(FrameStep::Input, BeginFrame);
    posted.push_back(std::move(event));
}

}  // namespace Engine
