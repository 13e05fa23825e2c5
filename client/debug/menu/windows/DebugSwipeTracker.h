#pragma once

#include <optional>

#include "engine/platform/Input.h"

namespace Brindle::DebugMenu {

// Recognizes the two gestures that open and close the menu: a swipe along the top edge, and a right click.
class DebugSwipeTracker {
  public:
    bool EndsGesture(const Engine::InputEvent& event);

  private:
    bool IsDebugSwipe(Engine::Vector2 end) const;

    std::optional<Engine::Vector2> _firstTouchPosition;
};

}  // namespace Brindle::DebugMenu
