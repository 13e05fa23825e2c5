#pragma once

#include "client/foundation/injection/GameComponent.h"

namespace Engine {
struct PointerEvent;
}

namespace Tallow {

class InputGate;

// Lets the player press an object in the world through the control that covers it. When the control is
// pressed, this component finds the touch box that the main camera sees at that position, and triggers the
// action source on the box or on one of its parents.
class RaycastPassthroughController final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    // Returns the touch box whose action the last press triggered, or null.
    Engine::SceneObject* LastPassthroughTarget() const { return _lastTarget; }

    void OnCreated() override;

  private:
    void OnPressed(const Engine::PointerEvent* event);
    template <class Source>
    bool TryFire(Engine::SceneObject& hit);

    InputGate* _gate = nullptr;
    Engine::Ref<Engine::SceneObject> _lastTarget;
};

}  // namespace Tallow
