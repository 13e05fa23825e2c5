#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/platform/Input.h"
#include "engine/render/Image.h"

namespace Engine {

class SceneObject;

// Acts as the player, for tests and tours: sends real pointer and key events, and runs real frames
// between them.
//
// Objects are given by name: "ok" is any active object of that name, and "dialog/ok" an "ok" anywhere below a
// "dialog". If there are several, the first one that can be touched counts. If a player couldn't do what a
// call says, it throws a std::runtime_error that tells why: there is no such object, it is off the screen, or
// another object covers it.
class Hand {
  public:
    static constexpr float kFrameTime = 1.0f / 60;

    // `frame` runs one frame; the default is a Step of kFrameTime.
    explicit Hand(std::function<void()> frame = nullptr, int pointer = InputEvent::kMouse);

    static std::vector<SceneObject*> FindAll(std::string_view name);
    static SceneObject& Find(std::string_view name);
    static bool CanTouch(std::string_view name);
    // Returns the middle of the object on the screen.
    static Vector2 PointOf(std::string_view name);
    static Vector2 PointOf(const SceneObject& object);
    // Returns the text of the first label on the object with this name or below it.
    static std::string Read(std::string_view name);

    void Tap(std::string_view name) { Tap(PointOf(name)); }
    void Tap(Vector2 point);
    // Drags by `way`, in pixels, and stops before the release, so that nothing glides on.
    void Drag(std::string_view name, Vector2 way) { Drag(PointOf(name), way); }
    void Drag(Vector2 from, Vector2 way);
    // Releases the pointer while it is moving, so that the content glides on.
    void Flick(std::string_view name, Vector2 way);
    void TurnWheel(std::string_view name, Vector2 notches);

    // The single steps of a tap or a drag.
    void Press(Vector2 point);
    void MoveTo(Vector2 point, int frames = 1);
    void Release();

    void Type(std::string_view text);  // types into the selected control
    void PressKey(Key key, Key modifier = Key::None);
    void Wait(float seconds);

    // Runs a frame of `dt` seconds, and returns what it shows, at the screen's size. By default no time
    // passes. Only for runs without a window.
    static Image TakePicture(float dt = 0);

  private:
    void Post(InputEvent::Kind kind);

    std::function<void()> _frame;
    int _pointer;
    Vector2 _position;
};

}  // namespace Engine
