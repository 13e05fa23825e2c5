#pragma once

#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"

// A plant or a zombie on the screen, with a bar for its health.
class UnitView final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_body", &T::_body)("_health", &T::_health)("_healthFill", &T::_healthFill);
    }

    void SetFullHealth(int32_t health) { _fullHealth = health; }

    void ShowShot();
    void ShowHit(int32_t healthLeft);
    void Die();  // falls over, and destroys its object

    void OnFrame(float dt) override;

  private:
    Engine::Routine FallOver();

    Engine::Ref<Engine::SpriteRenderer> _body;
    Engine::Ref<Engine::SceneObject> _health, _healthFill;
    int32_t _fullHealth = 1;
    float _age = 0;
    float _squeeze = 0, _flash = 0;  // from 1, when it begins, to 0
};
