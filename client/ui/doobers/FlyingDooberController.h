#pragma once

#include "client/foundation/events/Action.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Tween.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// A small sprite that bursts out of one position, waits a moment, and flies to another position. It is hidden
// by disabling its graphics.
class FlyingDooberController final : public Engine::Component {
  public:
    // In seconds. The fields with "percentage" in their names are fractions of this time.
    static constexpr float TotalDooberFlightTime = 2.5f;

    struct FlyingDooberConfig {
        Engine::Vector2 StartPosition, EndPosition;  // in pixels
        Engine::UIImage::SpritePointer Sprite;
        Larkhill::Action<> OnLand;
    };

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_flightEaseType", &T::_flightEaseType)("_burstEaseType", &T::_burstEaseType);
        f("_burstMinRadius", &T::_burstMinRadius)("_burstMaxRadius", &T::_burstMaxRadius);
        f("_maxPercentageStartTimeOffset", &T::_maxPercentageStartTimeOffset);
        f("_percentageTimeBursting", &T::_percentageTimeBursting);
        f("_minPercentageTimeWaiting", &T::_minPercentageTimeWaiting);
        f("_maxPercentageTimeWaiting", &T::_maxPercentageTimeWaiting);
        f("_percentageTimeFlying", &T::_percentageTimeFlying);
        f("_maxPercentageEndTimeOffset", &T::_maxPercentageEndTimeOffset);
        f("_startAnimation", &T::_startAnimation)("_endAnimation", &T::_endAnimation)("_image", &T::_image);
    }

    void Initialize(const FlyingDooberConfig& config);
    void Disable();  // also ends a flight, without calling OnLand

    void OnEnabled() override { Disable(); }
    void OnDisabled() override { Disable(); }

  private:
    Engine::Tween Leg(Engine::Vector2 from, Engine::Vector2 to, float share, Engine::Ease ease);
    void SetShown(bool isShown);

    Engine::Ease _flightEaseType = Engine::Ease::Unset, _burstEaseType = Engine::Ease::Unset;
    float _burstMinRadius = 0, _burstMaxRadius = 0;
    float _maxPercentageStartTimeOffset = 0, _percentageTimeBursting = 0;
    float _minPercentageTimeWaiting = 0, _maxPercentageTimeWaiting = 0;
    float _percentageTimeFlying = 0, _maxPercentageEndTimeOffset = 0;
    Engine::Ref<Engine::ClipPlayer> _startAnimation, _endAnimation;
    Engine::Ref<Engine::UIImage> _image;
    Engine::Tween _dooberSequence;
};

}  // namespace Tallow
