#pragma once

#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "engine/core/Component.h"

namespace Tallow {

// On a node of the navigation: a link that leads through it first moves the game to this state.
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
