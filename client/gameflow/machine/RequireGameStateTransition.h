#pragma once

#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "engine/core/Component.h"

namespace Tallow {

// Add this to a navigation node: a deep link that leads through the node first moves the game to the game
// state `_transition`.
class RequireGameStateTransition final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_transition", &T::_transition);
    }

    TallowGameStateId GetFluentTransitionId() const { return _transition; }

  private:
    TallowGameStateId _transition = TallowGameStateId::Unknown;
};

}  // namespace Tallow
