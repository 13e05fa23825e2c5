#pragma once

#include "client/foundation/injection/GameComponent.h"

namespace Engine {
struct PointerEvent;
}

namespace Tallow {

class InputGate;

// Passes a press on the control of its object on to the world behind it. If the main camera sees a touch box
// there, this triggers the action source on or above the box.
class RaycastPassthroughController final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    // Returns the touch box whose action the last press has sent, or null.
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
