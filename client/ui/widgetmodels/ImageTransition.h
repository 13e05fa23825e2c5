#pragma once

#include "engine/controls/Selectable.h"

namespace Vantor::UI {

// A control whose look is set by code, whatever the pointer does.
class ImageTransition final : public Engine::Selectable {
  public:
    void TransitionToState(Engine::ControlState state, bool instant);
    Engine::ControlState State() const override { return _transitionState; }

  private:
    Engine::ControlState _transitionState = Engine::ControlState::Normal;
};

}  // namespace Vantor::UI
