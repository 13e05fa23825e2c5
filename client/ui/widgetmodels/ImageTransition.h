#pragma once

#include "engine/controls/Selectable.h"

namespace Vantor::UI {

// A control that changes its look only when code calls TransitionToState, whatever the pointer does.
class ImageTransition final : public Engine::Selectable {
  public:
    void TransitionToState(Engine::ControlState state, bool instant);
    Engine::ControlState State() const override { return _transitionState; }

  private:
    Engine::ControlState _transitionState = Engine::ControlState::Normal;
};

}  // namespace Vantor::UI
