#pragma once

#include "client/combat/presentation/avatars/IPuppetAvatarView.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/interaction/InputGate.h"
#include "engine/anim/Tween.h"
#include "engine/core/Time.h"

namespace Tallow {

class CombatCameraUtils;

// A sun that waits to be tapped. It falls and hops by the engine's clock, so turbo does not speed it up.
class SunPuppetAvatarView final : public IPuppetAvatarView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_fallStartPositionOffset", &T::_fallStartPositionOffset)("_fallDuration", &T::_fallDuration);
        f("_sunLayeringProperties", &T::_sunLayeringProperties);
        f("_sunFadeInOutAnimation", &T::_sunFadeInOutAnimation)("_rotationAnimation", &T::_rotationAnimation);
    }

    void Initialize();
    void FallFromSky(Vector3 finalPosition);
    void SpawnFromUnit(Vector3 place, const CombatCameraUtils& ground);
    void StartExpiryWarning();
    // False while the sun has just come out of a unit, because no player can tap it on purpose so soon.
    bool HasBeenSeen() const { return Engine::Time::Real() > _hopStart + InputGate::kTimeToSee; }

    void Die() override;
    void Pause() override;
    void Resume() override;
    void UpdateFromGameTimer(float deltaTime) override;
    void OnReturnToPool() override { _move.Kill(); }

  private:
    struct SunLayeringProperties {
        float YStart = 0;             // below this height the sun is drawn over the units
        float CameraZAxisOffset = 0;  // the sprite's local z while it is drawn over the units
        Ref<SceneObject> SpriteObject;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("YStart", &T::YStart)("CameraZAxisOffset", &T::CameraZAxisOffset)("SpriteObject",
                                                                                &T::SpriteObject);
        }
    };

    void SetLayeredAboveUnits(bool isAbove);
    Vector3 FreePlaceNear(Vector3 place, const CombatCameraUtils& ground) const;

    Vector3 _fallStartPositionOffset{0, 25, 0};
    float _fallDuration = 5;
    SunLayeringProperties _sunLayeringProperties;
    Ref<ProgrammaticAnimation> _sunFadeInOutAnimation, _rotationAnimation;

    Engine::Tween _move;   // the sun's fall or hop
    Vector3 _landing;      // where _move ends
    double _hopStart = 0;  // in real time
    bool _isLayeredAboveUnits = false;
};

// A boost that lies on the board, where the player can take it until it has faded. The simulation keeps it
// for a few seconds more, so that the player can still use a boost that was taken at the last moment.
class OnBoardBoostPuppetAvatarView final : public IPuppetAvatarView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_fadeInOutAnimation", &T::_fadeInOutAnimation);
    }

    void Initialize() {
        _fadeInOutAnimation->Stop();
        _secondsLeft = INFINITY;
    }
    void StartExpiryWarning() {
        _fadeInOutAnimation->Play();
        _secondsLeft = 3;  // must be less than OnBoardBoostExpirationWarningTimeInMs
    }
    void Fade(float deltaTime) {
        if ((_secondsLeft -= deltaTime) <= 0) Object().SetActive(false);
    }

  private:
    Ref<ProgrammaticAnimation> _fadeInOutAnimation;
    float _secondsLeft = INFINITY;  // until the boost has faded
};

}  // namespace Tallow
