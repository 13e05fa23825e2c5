#include "client/ui/doobers/FlyingDooberController.h"

#include <numbers>

#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"

namespace Tallow {

AUTHORED(FlyingDooberController);

// Begins the flight. If a doober starts late or waits long, the rest of its flight is shorter, so that all
// doobers land at about the same time.
void FlyingDooberController::Initialize(const FlyingDooberConfig& config) {
    using Engine::Random::Range;
    Disable();
    Object().SetPosition({config.StartPosition, 0});
    const float angle = Range(0.0f, 2 * std::numbers::pi_v<float>);
    const Engine::Vector2 burst = config.StartPosition + Engine::Vector2{std::cos(angle), std::sin(angle)} *
                                                             Range(_burstMinRadius, _burstMaxRadius);
    const float late = Range(0.0f, _maxPercentageStartTimeOffset);
    const float wait = Range(0.0f, _minPercentageTimeWaiting) + Range(0.0f, _maxPercentageTimeWaiting);
    const float early = Range(0.0f, _maxPercentageEndTimeOffset);

    auto spawn = [this, sprite = config.Sprite] {
        if (_image) _image->SetSprite(sprite);
        SetShown(true);
        if (_startAnimation) _startAnimation->PlayFromStart();
    };
    auto land = [this, onLand = config.OnLand] {
        SetShown(false);
        if (_endAnimation) _endAnimation->PlayFromStart();
        onLand();
    };
    _dooberSequence =
        Engine::Sequence(*this)
            .AppendInterval(late * TotalDooberFlightTime)
            .AppendCallback(spawn)
            .Append(
                Leg(config.StartPosition, burst, _percentageTimeBursting - late - wait / 2, _burstEaseType))
            .AppendInterval(wait * TotalDooberFlightTime)
            .Append(Leg(burst, config.EndPosition, _percentageTimeFlying - wait / 2 - early, _flightEaseType))
            .AppendCallback(land);
}

Engine::Tween FlyingDooberController::Leg(Engine::Vector2 from, Engine::Vector2 to, float share,
                                          Engine::Ease ease) {
    return Engine::Tweens::FromTo(*this, from, to, std::max(share, 0.0f) * TotalDooberFlightTime,
                                  [this](Engine::Vector2 place) { Object().SetPosition({place, 0}); })
        .SetEase(ease == Engine::Ease::Unset ? Engine::Ease::Linear : ease);
}

void FlyingDooberController::Disable() {
    _dooberSequence.Kill();
    SetShown(false);
}

void FlyingDooberController::SetShown(bool isShown) {
    for (Engine::Graphic* graphic : Object().GetAllBelow<Engine::Graphic>(Engine::Include::Inactive))
        graphic->SetEnabled(isShown);
}

}  // namespace Tallow
