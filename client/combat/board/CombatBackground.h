#pragma once

#include "engine/core/Component.h"

namespace Tallow {

// Marks the picture behind a battle.
class CombatBackground final : public Engine::Component {
  public:
    static void Remove();  // for the rest of the battle; does nothing if there is no background
};

}  // namespace Tallow
