#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/binders/NumberDisplays.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/anim/Tweens.h"
#include "engine/controls/Button.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// Shows the reward in front of a burst of light. HandleDoober makes the reward fly into the purse. When the
// reward has arrived, triggers the actions of _actionSources.
class WinScreenAnimationController final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_playOnEnable", &T::_playOnEnable)("_fireDoober", &T::_fireDoober)("_continueButton",
                                                                              &T::_continueButton);
        f("_rewardContainer", &T::_rewardContainer)("_rewardStartScale", &T::_rewardStartScale);
        f("_rewardOvershootScale", &T::_rewardOvershootScale)("_rewardTargetScale", &T::_rewardTargetScale);
        f("_rewardScalePopTime", &T::_rewardScalePopTime);
        f("_delayBeforeShowingRewards", &T::_delayBeforeShowingRewards);
        f("_godRayImage", &T::_godRayImage)("_godRayRotationTarget", &T::_godRayRotationTarget);
        f("_godRayStartScale", &T::_godRayStartScale)("_godRayTargetScale", &T::_godRayTargetScale);
        f("_godRayStartColor", &T::_godRayStartColor)("_godRayTargetColor", &T::_godRayTargetColor);
        f("_godRayPingTime", &T::_godRayPingTime)("_godRayRotateTime", &T::_godRayRotateTime);
        f("_godRayScaleEaseType", &T::_godRayScaleEaseType)("_godRayFadeEaseType", &T::_godRayFadeEaseType);
        f("_doober", &T::_doober)("_dooberStart", &T::_dooberStart)("_dooberTarget", &T::_dooberTarget);
        f("_dooberTargetPinger", &T::_dooberTargetPinger)("_actionSources", &T::_actionSources);
        f("_purse", &T::_purse);
        f("_fireActionOnDooberComplete", &T::_fireActionOnDooberComplete);
        f("_delayBeforeFiringAction", &T::_delayBeforeFiringAction)("HandleDoober", &T::HandleDoober);
    }

    void OnCreated() override {
        if (_continueButton) _continueButton->Clicked.Listen(*this, [this] { HandleDoober(); });
    }
    void OnEnabled() override {
        if (_playOnEnable) Play();
    }

    void HandleDoober() {
        if (!_fireDoober || std::exchange(_hasFired, true)) return;
        _continueButton->SetInteractable(false);
        FireDoober();
    }

  private:
    void OnPlay() override {
        OnStop();
        _hasFired = false;
        if (_fireDoober) {
            _doober->SetLocalScale({});
            _continueButton->SetInteractable(true);
        }
        PopReward();
        BurstRays();
    }

    void OnStop() override {
        for (const Engine::Tween& sequence : {_scalePopSequence, _godRaySequence, _dooberSequence})
            sequence.Complete(false);
    }
    void OnPause() override { _godRaySequence.Pause(); }
    void OnResume() override { _godRaySequence.Play(); }

    void PopReward() {
        using namespace Engine;
        _rewardContainer->SetLocalScale(_rewardStartScale);
        _scalePopSequence =
            Sequence(*this)
                .AppendInterval(_delayBeforeShowingRewards)
                .Append(Tweens::Scale(*_rewardContainer, _rewardOvershootScale, 0.6f * _rewardScalePopTime)
                            .SetEase(Ease::InOutSine))
                .Append(Tweens::Scale(*_rewardContainer, _rewardTargetScale, 0.4f * _rewardScalePopTime)
                            .SetEase(Ease::OutBack));
    }

    void BurstRays() {
        using namespace Engine;
        SceneObject& rays = _godRayImage->Object();
        rays.SetLocalScale(_godRayStartScale);
        _godRayImage->SetColor(_godRayStartColor);
        const Tween turn(*this, _godRayRotateTime, [this, start = rays.LocalRotation()](float share) {
            _godRayImage->Object().SetLocalRotation(start * Quaternion::Euler(_godRayRotationTarget * share));
        });
        _godRaySequence =
            Sequence(*this)
                .AppendInterval(_delayBeforeShowingRewards)
                .Append(Tweens::Colorize(*_godRayImage, _godRayTargetColor, _godRayPingTime)
                            .SetEase(_godRayFadeEaseType))
                .Join(Tweens::Scale(rays, _godRayTargetScale, _godRayPingTime).SetEase(_godRayScaleEaseType))
                .Join(turn.SetEase(Ease::OutCubic))
                .Append(Tweens::Scale(rays, 0.0f, 0.5f).SetEase(Ease::InBack));
    }

    void FireDoober() {
        using namespace Engine;
        _doober->SetPosition(_dooberStart->Position());
        _dooberSequence =
            Sequence(*this)
                .Append(Tweens::Scale(*_doober, {1.5f, 1.5f, 1}, 0.5f))
                .Append(Tweens::Scale(*_doober, 0.0f, 0.35f).SetEase(Ease::InCirc))
                .Join(Tweens::Move(*_doober, _dooberTarget->Position(), 0.35f).SetEase(Ease::InQuart))
                .InsertCallback(1, [this] { PingDooberTarget(); })
                .InsertCallback(1 + std::max(_delayBeforeFiringAction, 0.0f), [this] { FireDooberAction(); });
    }

    void PingDooberTarget() {
        if (_dooberTargetPinger) _dooberTargetPinger->Play();
        if (!_purse || !_purse->IsBound()) return;
        float sum = 0;
        for (const PrimitiveModel* coins : _purse->DataContexts())
            sum += coins->AsFloat();
        _purse->SetNewTargetValue(sum, true);
    }

    void FireDooberAction() {
        if (!_fireActionOnDooberComplete) return;
        for (const Engine::Ref<ActionSource>& source : _actionSources)
            source->FireAction();
    }

    bool _playOnEnable = false, _fireDoober = false, _fireActionOnDooberComplete = false;
    Engine::Ref<Engine::Button> _continueButton;
    Engine::Ref<Engine::SceneObject> _rewardContainer, _doober, _dooberStart, _dooberTarget;
    Engine::Vector3 _rewardStartScale, _rewardOvershootScale, _rewardTargetScale;
    float _rewardScalePopTime = 0, _delayBeforeShowingRewards = 0, _delayBeforeFiringAction = 0;
    Engine::Ref<Engine::UIImage> _godRayImage;
    Engine::Vector3 _godRayStartScale, _godRayTargetScale, _godRayRotationTarget;
    Engine::Color _godRayStartColor, _godRayTargetColor;
    float _godRayPingTime = 0, _godRayRotateTime = 0;
    Engine::Ease _godRayScaleEaseType = Engine::Ease::Unset, _godRayFadeEaseType = Engine::Ease::Unset;
    Engine::Ref<ProgrammaticAnimation> _dooberTargetPinger;
    std::vector<Engine::Ref<ActionSource>> _actionSources;
    // Shows the player's coins plus the coins that were won, although the player gets the won coins only
    // later, by the actions of _actionSources.
    Engine::Ref<TallowNumberDisplay> _purse;

    Engine::Tween _scalePopSequence, _godRaySequence, _dooberSequence;
    bool _hasFired = false;
};
AUTHORED(WinScreenAnimationController);

}  // namespace Tallow
