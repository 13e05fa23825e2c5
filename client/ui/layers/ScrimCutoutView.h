#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "engine/anim/Tween.h"
#include "engine/math/Vector2.h"

namespace Tallow {

// The hole in a tutorial's scrim. It shrinks until it just surrounds the control that the player has to tap.
class ScrimCutoutView final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_cutoutRoot", &T::_cutoutRoot)("_startSize", &T::_startSize);
        f("_cutoutAnimationTime", &T::_cutoutAnimationTime)("_cutoutAnimationEase", &T::_cutoutAnimationEase);
    }

    void Follow(const Engine::SceneObject& target) { _target = &target; }
    void ShowAnimation(Engine::Vector2 finalSize);
    void OnLateFrame() override;

  private:
    Engine::Ref<const Engine::SceneObject> _target;
    Engine::Ref<Engine::SceneObject> _cutoutRoot;
    Engine::Vector2 _startSize{1500, 1500};
    float _cutoutAnimationTime = 0;
    Engine::Ease _cutoutAnimationEase = Engine::Ease::Unset;
    Engine::Tween _tween;
};

}  // namespace Tallow
