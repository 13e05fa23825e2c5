#include "client/debug/menu/windows/DebugSwipeTracker.h"

#include <cmath>

#include "engine/platform/Screen.h"

namespace Brindle::DebugMenu {

bool DebugSwipeTracker::EndsGesture(const Engine::InputEvent& event) {
    using Engine::InputEvent;
    if (event.button == InputEvent::kRight) return event.kind == InputEvent::Kind::PointerDown;
    if (event.button != InputEvent::kLeft || event.pointer > 0) return false;
    if (event.kind == InputEvent::Kind::PointerDown) _firstTouchPosition = event.position;
    if (event.kind == InputEvent::Kind::PointerCancel) _firstTouchPosition.reset();
    return event.kind == InputEvent::Kind::PointerUp && IsDebugSwipe(event.position);
}

// The swipe must begin in the top tenth of the screen, and move by more than 30 % of the screen's width and
// less than 20 % of its height.
bool DebugSwipeTracker::IsDebugSwipe(Engine::Vector2 end) const {
    if (!_firstTouchPosition) return false;
    const Engine::Vector2 way = end - *_firstTouchPosition;
    const float width = Engine::Screen::Width(), height = Engine::Screen::Height();
    return _firstTouchPosition->y / height > 0.9f && std::abs(way.x) / width > 0.3f &&
           std::abs(way.y) / height < 0.2f;
}

}  // namespace Brindle::DebugMenu
