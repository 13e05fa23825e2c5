#pragma once

#include <algorithm>

#include "app/Player.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// A child's finger: it taps on in its place, a tap each so many seconds, whatever comes up there, and never rests.
class HastyFinger {
  public:
    HastyFinger(Player& player, double pace) : _player(player), _pace(pace) {}

    double Pace() const { return _pace; }
    void MoveTo(Engine::Vector2 place) { _place = place; }

    // False if the time ran out.
    bool TapUntil(const std::function<bool()>& condition, double seconds = Player::kPatience) {
        const double end = Engine::Time::Real() + seconds;
        while (!condition()) {
            if (Engine::Time::Real() >= end) return false;
            Frame();
        }
        return true;
    }
    void TapFor(double seconds) {
        TapUntil([] { return false; }, seconds);
    }

    // From the first frame on in which anything of it can be made out.
    static bool IsInSight(std::string_view name) {
        const auto alphaOf = [](const Engine::SceneObject* object) {
            return Engine::CanvasGroup::AlphaOf(*object);
        };
        const auto isShown = [&](const Engine::SceneObject* object) {
            const Engine::Rect place = Engine::Canvas::ScreenRectOf(*object);
            return alphaOf(object) > 0 && place.width > 1 &&
                   Engine::Screen::SafeArea().Contains(place.Center());
        };
        return std::ranges::any_of(Engine::Hand::FindAll(name), isShown) &&
               std::ranges::count(Engine::Hand::FindAll("LoadingScreen"), 1, alphaOf) == 0;
    }
    static Engine::Rect RectOf(std::string_view name) {
        return Engine::Canvas::ScreenRectOf(Engine::Hand::Find(name));
    }

  private:
    void Frame() {
        if (Engine::Time::Real() < _nextTap - Player::kFrameTime / 2) return _player.Frame();
        _nextTap = Engine::Time::Real() + _pace;
        _player.Hand().Tap(_place);
    }

    Player& _player;
    const double _pace;
    double _nextTap = 0;
    Engine::Vector2 _place;
};

}  // namespace Tallow
