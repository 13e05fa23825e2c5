#pragma once

#include "client/ui/animation/SequenceSteps.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/EventList.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// A progress bar that fills from a start value to the present value, and plays sounds. If `_isSequenced` is
// true, it fills as a step of the sequence that `_sequenceConfiguration` names. The keys are the value, the
// maximum, the start value, and optionally the minimum. The template must fix the images of the bar at the
// container's left edge.
class ProgressBarBinder final : public UIBinderBase<PrimitiveModel> {
    INJECTABLE();

  public:
    Engine::EventList<> Started, Finished;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_frontFillImage", &T::_frontFillImage)("_backFillImage", &T::_backFillImage);
        f("_containerRectTransform", &T::_containerRectTransform);
        f("_easeType", &T::_easeType)("_tweenFactor", &T::_tweenFactor);
        f("_animateOnFirstSet", &T::_animateOnFirstSet)("_animateOnSet", &T::_animateOnSet);
        f("_showDelta", &T::_showDelta)("_backFillPositiveColor", &T::_backFillPositiveColor);
        f("_backFillNegativeColor", &T::_backFillNegativeColor);
        f("_audioStartEvent", &T::_audioStartEvent)("_audioEndEvent", &T::_audioEndEvent);
        f("_progressBarFillSwitch", &T::_progressBarFillSwitch);
        f("_onStartTweenAction", &T::Started)("_onFinishTweenAction", &T::Finished);
        f("_isSequenced", &T::_isSequenced)("_sequenceConfiguration", &T::_sequenceConfiguration);
        f("ResetTweens", &T::ResetTweens);
    }

    bool IsPlaying() const { return _sequenceStep && _sequenceStep->IsRunning(); }
    float TransitionPercent() const { return _transitionPercent; }
    void SetTransitionPercent(float percent);
    void ResetTweens();  // skips the animation: the bar jumps to its value

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDisabled() override { ResetTweens(); }
    void OnDestroyed() override;

  private:
    void OnDataContextSet() override;
    void PropertyChanged(std::string_view) override { UpdateBar(false); }
    bool IsSetUpRight() const;
    void UpdateBar(bool reset);
    float ContainerWidth() const;
    void Draw();

    GameSoundManager* _gameSoundManager = nullptr;
    IDisparateUISequenceController* _sequenceController = nullptr;

    Engine::Ref<Engine::UIImage> _frontFillImage, _backFillImage;
    Engine::Ref<Engine::SceneObject> _containerRectTransform;
    Engine::Ease _easeType = Engine::Ease::Unset;  // Unset: the bar jumps to its value
    float _tweenFactor = 0;
    bool _animateOnFirstSet = false, _animateOnSet = false, _showDelta = false, _isSequenced = false;
    Engine::Color _backFillPositiveColor, _backFillNegativeColor;
    TallowAudioEvent _audioStartEvent, _audioEndEvent;
    TallowAudioSwitchReference _progressBarFillSwitch;
    SequenceEntryConfiguration _sequenceConfiguration;

    float _transitionPercent = 0, _endPercent = 0, _drawnWidth = 0;
    bool _isDecrease = false, _setBefore = false;
    std::shared_ptr<FillProgressBarSequenceStep> _sequenceStep;
};

}  // namespace Tallow
