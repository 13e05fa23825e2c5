#pragma once

#include "client/ui/core/Listeners.h"

namespace Engine {
struct PointerEvent;
}

namespace Tallow {

// A control that the player can press. Its two events pass the pointer or key event that caused the press, or
// null if the press had another cause.
class ITallowSelectable {
  public:
    virtual ~ITallowSelectable() = default;

    // Raised even if the tutorial forbids the press.
    OrderedListeners<const Engine::PointerEvent*> OnInteractAttempted;
    OrderedListeners<const Engine::PointerEvent*> OnInteractSucceeded;
};

}  // namespace Tallow
