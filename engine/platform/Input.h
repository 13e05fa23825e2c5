#pragma once

#include <span>
#include <string>

#include "engine/math/Vector2.h"

namespace Engine {

// Keys with the numbers that USB gives them. Letters are those of the player's keyboard layout. Escape is
// also the back key of a phone.
// clang-format off
enum class Key : int16_t {
    None = 0,
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
    Enter, Escape, Backspace, Tab, Space,
    F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Home = 74, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
    LeftControl = 224, LeftShift, LeftAlt, LeftCommand, RightControl, RightShift, RightAlt, RightCommand,
    Count
};
// clang-format on

// True for the keys that make a shortcut of another key, as Control does in Ctrl+A.
constexpr bool IsControl(Key key) {
    return key == Key::LeftControl || key == Key::RightControl || key == Key::LeftCommand ||
           key == Key::RightCommand;
}

// Something that the player or the system did.
struct InputEvent {
    enum class Kind {
        PointerDown,
        PointerMove,
        PointerUp,
        PointerCancel,  // the system took the pointer away: the press or drag must have no effect
        Wheel,
        KeyDown,
        KeyUp,
        Text,  // the text that was typed; the keys alone don't tell it
        FocusGained,
        FocusLost,
        Paused,  // the game goes into the background: this is the last frame until Resumed or Quit
        Resumed,
        LowMemory,
        Quit,  // the program ends: this is the last frame
    };
    // Values of `pointer`: the mouse is kMouse, and fingers count from 0.
    static constexpr int kMouse = -1;
    enum Button { kLeft, kRight, kOther };  // only kLeft taps and drags

    Kind kind;
    int pointer = kMouse;
    Vector2 position{};  // in pixels from the lower left of the screen
    int button = kLeft;
    Vector2 wheel{};  // in notches: up and right are positive
    Key key = Key::None;
    std::string text{};
};

// The player's input since the last frame.
namespace Input {

std::span<const InputEvent> Events();  // in the order in which they happened

bool IsDown(Key key);
bool WentDown(Key key);
bool WentUp(Key key);

// The position of the mouse, or of the finger that moved last.
Vector2 PointerPosition();

// Adds an event to the input of the next frame. Only for the window, for tests that act as the player, and to
// quit the program.
void Post(InputEvent event);

}  // namespace Input

}  // namespace Engine
