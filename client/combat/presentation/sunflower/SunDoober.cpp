#include "client/combat/presentation/sunflower/SunDoober.h"

#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(SunDoober);

void SunDoober::Play(Engine::Vector2 startPosition, Engine::Vector2 popupPosition,
                     Engine::Vector2 endPosition) {
    using namespace Engine::Tweens;
    Play();
    Object().SetPosition(startPosition);
    Object().SetLocalScale({1, 1, 1});

    const float departure = _popupTime + _destinationStartDelay;
    _positionAnimation = Engine::Sequence(this);
    _positionAnimation.Insert(0, Move(Object(), popupPosition, _popupTime).SetEase(_popupEasing))
        .Insert(departure, Move(Object(), endPosition, _destinationAnimationTime).SetEase(_destinationEasing))
        .Insert(departure,
                Scale(Object(), _destinationScale, _destinationAnimationTime).SetEase(_destinationEasing))
        .OnComplete([this] { OnComplete(*this); });
}

}  // namespace Tallow
