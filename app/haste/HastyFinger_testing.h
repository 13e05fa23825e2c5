#pragma once

#include <optional>

#include "app/Player.h"
#include "engine/math/Rect.h"

namespace Tallow {

// Taps the same position again and again, as an impatient child would, whatever appears there. If that has no
// effect for ten seconds, the finger pauses for two seconds and then taps on, so that the test can continue.
class HastyFinger {
  public:
    HastyFinger(Player& player, double pace) : _player(player), _pace(pace) {}

    // Keeps tapping until the button appears, and then taps the button until it is clicked. Returns the
    // seconds from its appearance to the click. other: if given, taps where the button overlaps with this
    // rectangle.
    double Take(const std::string& button, std::optional<Engine::Rect> other = {});
    double TakeHere(const std::string& button);  // like Take, but keeps tapping the same position

    void MoveTo(Engine::Vector2 place) { _place = place; }
    void Frame();                                             // runs one frame, or two frames for a tap
    double TapUntil(const std::function<bool()>& condition);  // returns how many seconds it took

    // True if the object is visible, even if it is still fading in.
    static bool IsInSight(std::string_view name);
    static Engine::Rect RectOf(std::string_view name);

  private:
    // Keeps tapping until the button appears. Returns a function that tells if the button was clicked
    // afterwards.
    std::function<bool()> WaitFor(const std::string& button);

    Player& _player;
    const double _pace;
    double _nextTap = 0;
    Engine::Vector2 _place;
};

}  // namespace Tallow
