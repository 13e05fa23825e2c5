/*
 * Shakes an object with a tween, then puts it back in the middle and shows or hides it. The
 * tween's completion goes through Skip, so a natural end and a skipped one take the same path:
 * OnStop cleans up, then the callback is called.
 */
#include "client/ui/animation/Buzzer.h"

#include <cmath>

#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(Buzzer);

void Buzzer::OnPlay() {
    _buzzObject->SetActive(true);
    _buzzerTween = Engine::Tweens::Shake(*_buzzObject, {_intensity, _intensity}, _duration, _vibrato,
                                         _randomness, _fadeOut);
    _buzzerTween.OnComplete([self = Engine::Ref(*this)] {
        if (self) self->Skip();
    });
    if (!_snapValues) return;
    _buzzerTween.OnUpdate([object = _buzzObject] {
        // Rounds x and y only: 3.6 becomes 4, while z is kept.
        const Engine::Vector3 place = object->LocalPosition();
        object->SetLocalPosition({std::round(place.x), std::round(place.y), place.z});
    });
}

void Buzzer::OnStop() {
    _buzzerTween.Kill();
    _buzzObject->SetLocalPosition({});
    _buzzObject->SetActive(!_hideOnComplete);
}

}  // namespace Tallow
