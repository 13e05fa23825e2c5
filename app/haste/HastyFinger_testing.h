#pragma once

#include <optional>

#include "app/Player.h"
#include "engine/math/Rect.h"

namespace Tallow {

// A child's finger: it taps on in its place, a tap each so many seconds, whatever comes up there. What isn't heard for
// ten seconds is taken after a rest, so that a test can go on.
class HastyFinger {
  public:
    HastyFinger(Player& player, double pace) : _player(player), _pace(pace) {}

    // Goes to the button as soon as that comes, and taps on there: in its middle, or where it overlaps with another.
    // Gives the seconds from its first sight to its answer.
    double Take(const std::string& button, std::optional<Engine::Rect> other = {});
    double TakeHere(const std::string& button);  // the same, but the finger stays where it is

    void MoveTo(Engine::Vector2 place) { _place = place; }
    void Frame();                                             // a tap takes two
    double TapUntil(const std::function<bool()>& condition);  // gives the seconds

    static bool IsInSight(std::string_view name);  // as soon as anything of it can be made out
    static Engine::Rect RectOf(std::string_view name);

  private:
    std::function<bool()> WaitFor(const std::string& button);  // gives whether it has answered since

    Player& _player;
    const double _pace;
    double _nextTap = 0;
    Engine::Vector2 _place;
};

}  // namespace Tallow
