#include "app/haste/HastyFinger_testing.h"

#include <algorithm>

#include "engine/controls/Button.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

double HastyFinger::Take(const std::string& button, std::optional<Engine::Rect> other) {
    const std::function<bool()> hasAnswered = WaitFor(button);
    return TapUntil([&] {
        if (hasAnswered()) return true;
        const Engine::Rect place = RectOf(button);  // moves while the button pops up
        MoveTo((other ? place.Intersection(*other) : place).Center());
        return false;
    });
}

double HastyFinger::TakeHere(const std::string& button) { return TapUntil(WaitFor(button)); }

double HastyFinger::TapUntil(const std::function<bool()>& condition) {
    const double start = Engine::Time::Real();
    const auto isHeard = [&] {
        for (const double end = Engine::Time::Real() + 10; !condition(); Frame())
            if (Engine::Time::Real() >= end) return false;
        return true;
    };
    if (!isHeard()) {
        _player.Wait(2);
        if (!isHeard()) throw std::runtime_error("The finger taps in vain\n" + _player.Describe());
    }
    return Engine::Time::Real() - start;
}

std::function<bool()> HastyFinger::WaitFor(const std::string& button) {
    TapUntil([&] { return IsInSight(button); });
    const auto hasAnswered = std::make_shared<bool>(false);
    Engine::Hand::Find(button).Get<Engine::Button>()->Clicked.Listen([=] { *hasAnswered = true; });
    return [=] { return *hasAnswered; };
}

void HastyFinger::Frame() {
    if (Engine::Time::Real() < _nextTap - Player::kFrameTime / 2) return _player.Frame();
    _nextTap = Engine::Time::Real() + _pace;
    _player.Hand().Tap(_place);
}

bool HastyFinger::IsInSight(std::string_view name) {
    const auto alphaOf = [](const Engine::SceneObject* object) {
        return Engine::CanvasGroup::AlphaOf(*object);
    };
    const auto isShown = [&](const Engine::SceneObject* object) {
        const Engine::Rect place = Engine::Canvas::ScreenRectOf(*object);
        return alphaOf(object) > 0 && place.width > 1 && Engine::Screen::SafeArea().Contains(place.Center());
    };
    return std::ranges::any_of(Engine::Hand::FindAll(name), isShown) &&
           std::ranges::count(Engine::Hand::FindAll("LoadingScreen"), 1, alphaOf) == 0;
}

Engine::Rect HastyFinger::RectOf(std::string_view name) {
    return Engine::Canvas::ScreenRectOf(Engine::Hand::Find(name));
}

}  // namespace Tallow
