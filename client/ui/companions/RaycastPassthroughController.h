#pragma once

#include "client/foundation/injection/GameComponent.h"

namespace Engine {
struct PointerEvent;
}

namespace Tallow {

class InputGate;

// Hands a press on the control of its object on to the world behind it: to the action source on or above the
// touch box that the main camera sees there.
class RaycastPassthroughController final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    Engine::SceneObject* LastPassthroughTarget() const {
        return _lastTarget;
    }  // none if the last press met none

    void OnCreated() override;

  private:
    void OnPressed(const Engine::PointerEvent* event);
    template <class Source>
    bool TryFire(Engine::SceneObject& hit);

    InputGate* _gate = nullptr;
    Engine::Ref<Engine::SceneObject> _lastTarget;
};

}  // namespace Tallow
