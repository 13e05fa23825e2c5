#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/platform/Input.h"
#include "engine/render/Image.h"

namespace Engine {

class SceneObject;

// Plays the player, for tests and tours: through real pointer and key events, with real frames between them.
//
// A name is that of an active object; "dialog/ok" is an "ok" anywhere below a "dialog". Of several, the first
// that can be touched is meant. Whatever a player could not do throws std::runtime_error and says why: there
// is no such object, it is off the screen, or another covers it.
class Hand {
  public:
    static constexpr float kFrameTime = 1.0f / 60;

    // `frame` runs one frame; without it that is a Step of kFrameTime.
    explicit Hand(std::function<void()> frame = nullptr, int pointer = InputEvent::kMouse);

    static std::vector<SceneObject*> FindAll(std::string_view name);
    static SceneObject& Find(std::string_view name);
    static bool CanTouch(std::string_view name);
    // The middle of the object, on the screen.
    static Vector2 PointOf(std::string_view name);
    static Vector2 PointOf(const SceneObject& object);
    // The text of the first label on or below it.
    static std::string Read(std::string_view name);

    void Tap(std::string_view name) { Tap(PointOf(name)); }
    void Tap(Vector2 point);
    // Comes to rest before it lets go, so nothing glides on. The way is in pixels.
    void Drag(std::string_view name, Vector2 way) { Drag(PointOf(name), way); }
    void Drag(Vector2 from, Vector2 way);
    // Lets go in mid-move.
    void Flick(std::string_view name, Vector2 way);
    void TurnWheel(std::string_view name, Vector2 notches);

    // The parts of those.
    void Press(Vector2 point);
    void MoveTo(Vector2 point, int frames = 1);
    void Release();

    void Type(std::string_view text);  // into what is selected
    void PressKey(Key key, Key modifier = Key::None);
    void Wait(float seconds);

    // The whole frame as it is now, at the screen's size. For runs in which nothing shows the frames.
    static Image TakePicture();

  private:
    void Post(InputEvent::Kind kind);

    std::function<void()> _frame;
    int _pointer;
    Vector2 _position;
};

}  // namespace Engine
