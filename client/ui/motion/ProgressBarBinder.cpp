/*
 * Converts a value, its start and its limits to fractions of a bar's width, and moves the fill
 * between them. New data leads to UpdateBar, which either sets the end fraction at once or queues
 * a step whose tween calls SetTransitionPercent repeatedly. That method stores the fraction, draws
 * the images and updates a sound parameter. The marks on the bar poll the stored fraction each
 * frame, so they react to what is shown and not to the final value.
 */
#include "client/ui/motion/ProgressBarBinder.h"

#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/ui/animation/AnimLink.h"
#include "client/ui/binders/KeyCount.h"
#include "client/ui/binders/NumberDisplays.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Scalar.h"

namespace Tallow {

AUTHORED(ProgressBarBinder);
INJECT_FIELDS(ProgressBarBinder, SmartBinderBase, _gameSoundManager, _sequenceController)

void ProgressBarBinder::OnCreated() {
    if (!IsSetUpRight()) return SetEnabled(false);
    _gameSoundManager->RegisterSceneObject(Object());
    // A GroupId of 0 means that no switch is set. Otherwise the switch applies to this object,
    // which is why the object is registered first.
    if (_progressBarFillSwitch.GroupId != 0)
        _gameSoundManager->SetSwitchByAuralId(_progressBarFillSwitch.GroupId, _progressBarFillSwitch.SwitchId,
                                              &Object());
}

// Logs the first problem found and returns false, on which OnCreated disables the binder. A
// missing back image counts only with _showDelta.
bool ProgressBarBinder::IsSetUpRight() const {
    if (!_frontFillImage)
        TallowLog::Error(LogCategory::Gameplay,
                         "ProgressBarBinder needs a front fill image, but none was supplied.", this);
    else if (_showDelta && !_backFillImage)
        TallowLog::Error(
            LogCategory::Gameplay,
            "ProgressBarBinder needs a back fill image in order to show deltas, but none was supplied.",
            this);
    else
        return CheckKeyCount(*this, 3, 4);
    return false;
}

void ProgressBarBinder::OnDestroyed() {
    UIBinderBase::OnDestroyed();
    ResetTweens();
    if (auto* sound = Larkhill::FindService<GameSoundManager>()) sound->UnregisterSceneObject(Object());
}

void ProgressBarBinder::OnDataContextSet() {
    // _setBefore is never cleared, so a later data context follows _animateOnSet, even if it is a
    // different one.
    const bool animates = _setBefore ? _animateOnSet : _animateOnFirstSet;
    _setBefore = true;
    UpdateBar(!animates);
}

void ProgressBarBinder::UpdateBar(bool reset) {
    constexpr float kMinTweenFactor = 0.1f;
    if (!DataContext(1) || !DataContext(2) || !_frontFillImage) return;
    const float min = DataContext(3) ? DataContext(3)->AsFloat() : 0;
    // If the maximum equals the minimum, a range of 1 avoids a division by zero.
    const float range =
        Engine::Approximately(DataContext(1)->AsFloat() - min, 0) ? 1 : DataContext(1)->AsFloat() - min;
    auto percentOf = [&](int key) {
        // With a minimum of 100 and a maximum of 300, the value 250 gives 0.75, and 400 is limited
        // to 1.
        return std::clamp((DataContext(key)->AsFloat() - min) / range, 0.0f, 1.0f);
    };
    const float start = percentOf(2);

    // The old step is cancelled before _endPercent and _isDecrease change, because Draw reads
    // both. If cancelling draws the bar once more, it still uses the old step's values.
    ResetTweens();
    _endPercent = percentOf(0);
    _isDecrease = DataContext(2)->AsFloat() > DataContext(0)->AsFloat();
    // No step is made in these cases, so the bar jumps without the start and end cues.
    if (reset || _easeType == Engine::Ease::Unset || Engine::Approximately(start, _endPercent) ||
        _tweenFactor < kMinTweenFactor)
        return SetTransitionPercent(_endPercent);

    // Shows the start value now, because a sequenced step may have to wait for its turn.
    SetTransitionPercent(start);
    const Engine::Tween fill = Engine::Tweens::FromTo(
        *this, start, _endPercent, ProportionalDuration(_tweenFactor, start, _endPercent),
        [this](float percent) { SetTransitionPercent(percent); });
    using Cue = FillProgressBarSequenceStep::Cue;
    _sequenceStep = std::make_shared<FillProgressBarSequenceStep>(fill.SetEase(_easeType), _gameSoundManager,
                                                                  Cue{&Started, _audioStartEvent},
                                                                  Cue{&Finished, _audioEndEvent}, Object());
    // _sequenceStep is set before this call, so that IsPlaying can already see the step if the
    // controller starts it at once.
    _sequenceController->Enqueue(_sequenceConfiguration, {this, _sequenceStep}, _isSequenced);
}

void ProgressBarBinder::ResetTweens() {
    // The member is cleared before Cancel, so a nested call finds nothing to cancel. The local
    // pointer keeps the step alive until Cancel returns.
    if (const auto step = std::exchange(_sequenceStep, nullptr)) _sequenceController->Cancel(step.get());
}

void ProgressBarBinder::SetTransitionPercent(float percent) {
    _transitionPercent = percent;
    Draw();
    _gameSoundManager->SetRtpc(AudioRTPCList::UI_HAPPINESS_METER, percent, &Object());
}

// Draws the bar again if the container's width has changed. This happens in the first layout after binding,
// and when the window is resized.
void ProgressBarBinder::OnLateFrame() {
    if (_setBefore && ContainerWidth() != _drawnWidth) Draw();
}

float ProgressBarBinder::ContainerWidth() const {
    return (_containerRectTransform ? *_containerRectTransform : Object()).Size().x;
}

// Draws the images of the bar. With _showDelta, the back image shows how much of the change is left, and its
// colour tells whether the value rises or falls.
void ProgressBarBinder::Draw() {
    _drawnWidth = ContainerWidth();
    auto fill = [this](Engine::UIImage* image, float percent) {
        if (image) image->Object().SetSizeDelta({_drawnWidth * percent, image->Object().SizeDelta().y});
    };
    // With _showDelta, one image stands at the end value while the other moves. Rising from 0.25
    // to 0.75, at 0.4 the front is at 0.4 and the back at 0.75. Falling from 0.75 to 0.25, at 0.6
    // the front is at 0.25 and the back at 0.6.
    fill(_frontFillImage, _showDelta && _isDecrease ? _endPercent : _transitionPercent);
    if (!_showDelta || !_backFillImage) return;
    fill(_backFillImage, _isDecrease ? _transitionPercent : _endPercent);
    _backFillImage->SetColor(_isDecrease ? _backFillNegativeColor : _backFillPositiveColor);
}

// A mark on a bar, at a fraction of its width. It plays a sequence when the bar's fill reaches the mark.
class ProgressBarThresholdBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_progressBar", &T::_progressBar)("_containerRectTransform", &T::_containerRectTransform);
        f("_playOnThreshold", &T::_playOnThreshold);
    }

    void OnCreated() override {
        if (!_progressBar)
            TallowLog::Error(LogCategory::Ui, "(ProgressBarThresholdBinder) Progress bar cannot be null");
        if (!_containerRectTransform)
            TallowLog::Error(LogCategory::Ui,
                             "(ProgressBarThresholdBinder) Container Rect Transform cannot be null");
        if (!_playOnThreshold)
            TallowLog::Error(LogCategory::Ui,
                             "(ProgressBarThresholdBinder) Play On Threshold cannot be null");
    }
    // Lets the mark play again after the object has been disabled and enabled.
    void OnDisabled() override { _hasPlayed = false; }

    void OnFrame(float) override {
        if (!IsBound()) return;
        // The width can change after binding, for example in a layout, so the mark is placed again
        // when it differs from the one last used.
        if (_containerRectTransform && _containerRectTransform->Size().x != _placedForWidth) Refresh();
        if (_hasPlayed || !_progressBar || !_playOnThreshold ||
            _progressBar->TransitionPercent() < DataContext()->AsFloat())
            return;
        _hasPlayed = true;
        _playOnThreshold->BeginContext();
        // If the bar reached the mark without a running fill, for example by a jump, the sequence
        // is skipped instead of played out.
        if (!_progressBar->IsPlaying()) _playOnThreshold->Skip();
    }

  private:
    void Refresh() override {
        if (!_containerRectTransform) return;
        _placedForWidth = _containerRectTransform->Size().x;
        // In a container 400 wide, a mark at 0.6 gets x = 240. The height is kept.
        Object().SetLocalPosition(
            {_placedForWidth * DataContext()->AsFloat(), Object().LocalPosition().y, 0});
    }

    Engine::Ref<ProgressBarBinder> _progressBar;
    Engine::Ref<Engine::SceneObject> _containerRectTransform;
    Engine::Ref<LocalAnimationSequenceController> _playOnThreshold;
    float _placedForWidth = 0;
    bool _hasPlayed = false;
};
AUTHORED(ProgressBarThresholdBinder);

}  // namespace Tallow
