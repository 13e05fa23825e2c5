#pragma once

#include "client/foundation/injection/GameComponent.h"

namespace Engine {
struct PointerEvent;
}

namespace Tallow {

class InputGate;

// Forwards a press on the control of its object to the world behind the control: triggers the action source
// on the touch box that the main camera sees there, or on a parent of that box.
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
