#pragma once

#include "client/combat/presentation/Names.h"
#include "client/foundation/events/Event.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/anim/Tween.h"

namespace Tallow {

// A sun that flies over the HUD: first a little way and then, after a pause, to its goal.
class SunDoober final : public ProgrammaticAnimation {
  public:
    Larkhill::Event<SunDoober&> OnComplete;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_popupTime", &T::_popupTime)("_popupEasing", &T::_popupEasing)("_destinationStartDelay",
                                                                          &T::_destinationStartDelay);
        f("_destinationAnimationTime", &T::_destinationAnimationTime)("_destinationEasing",
                                                                      &T::_destinationEasing);
        f("_destinationScale", &T::_destinationScale);
    }

    using ProgrammaticAnimation::Play;
    // The positions are on the screen.
    void Play(Engine::Vector2 startPosition, Engine::Vector2 popupPosition, Engine::Vector2 endPosition);

  private:
    void OnStop() override { _positionAnimation.Kill(); }
    void OnPause() override { _positionAnimation.Pause(); }
    void OnResume() override { _positionAnimation.Play(); }

    float _popupTime = 0, _destinationStartDelay = 0, _destinationAnimationTime = 0;
    Engine::Ease _popupEasing = Engine::Ease::Linear, _destinationEasing = Engine::Ease::Linear;
    Vector3 _destinationScale{1, 1, 1};
    Engine::Sequence _positionAnimation;
};

}  // namespace Tallow
