#pragma once

#include "engine/core/Component.h"

namespace Tallow {

// Marks the object that shows the background image of a battle, so that Remove can find it.
class CombatBackground final : public Engine::Component {
  public:
    static void Remove();  // removes the background image, if there is one, for the rest of the battle
};

}  // namespace Tallow
