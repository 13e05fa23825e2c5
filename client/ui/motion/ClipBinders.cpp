// Binders and animations that play the engine's clips and animators.

#include "client/foundation/log/TallowLog.h"
#include "client/ui/animation/AnimationTriggers.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/animation/SequenceSteps.h"
#include "client/ui/binders/LabelBinder.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"

namespace Tallow {

// Plays one of its clips at random, from the start or from a random time.
class TallowClipPlayer final : public Engine::ClipPlayer {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ClipPlayer::Fields(f);
        f("_clips", &T::_clips)("_useRandomStartTime", &T::_useRandomStartTime)("PlayRandom", &T::PlayRandom);
    }

    void OnEnabled() override {
        ClipPlayer::OnEnabled();
        if (PlaysOnEnable) PlayRandom();
    }

    void PlayRandom() {
        if (_clips.empty()) return;
        const ClipPointer& clip = _clips[Engine::Random::Range(0, static_cast<int32_t>(_clips.size()))];
        Engine::ClipState& state = State(clip->name) ? *State(clip->name) : AddClip(clip);
        Play(clip->name);
        if (_useRandomStartTime) state.SetNormalizedTime(Engine::Random::Range(0.0f, 1.0f));
    }

  private:
    std::vector<ClipPointer> _clips;
    bool _useRandomStartTime = false;
};
AUTHORED(TallowClipPlayer);

enum class PlayCondition { Always, ValueIncreased, ValueDecreased };

// The base of binders that play something when their number changes, or only when it rises or falls.
class PlayOnChangeBinder : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_playCondition", &T::_playCondition);
    }

  protected:
    virtual void PlayAnimation() = 0;
    void OnDataContextSet() override { _previousValue = DataContext()->AsInt(); }

  private:
    void PropertyChanged(std::string_view) override {
        const int value = DataContext()->AsInt();
        const int before = std::exchange(_previousValue, value);
        if (_playCondition == PlayCondition::Always ||
            (_playCondition == PlayCondition::ValueIncreased ? before < value : value < before))
            PlayAnimation();
    }

    PlayCondition _playCondition = PlayCondition::Always;
    int _previousValue = 0;
};

class ClipPlayerBinder final : public PlayOnChangeBinder {
    void PlayAnimation() override {
        auto* player = Object().Get<Engine::ClipPlayer>();
        if (!player) return;
        player->StopAll();
        if (auto* random = Object().Get<TallowClipPlayer>())
            random->PlayRandom();
        else
            player->Play();
    }
};
AUTHORED(ClipPlayerBinder);

// Plays a clip when its number changes and, by default, also when it is enabled. If `_isSequenced` is true,
// the clip is a step of a named sequence, and waits until the earlier steps have ended.
class LegacyAnimationBinder final : public PlayOnChangeBinder {
    INJECTABLE(SmartBinderBase, _disparateUISequenceController);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        PlayOnChangeBinder::Fields(f);
        f("_clipToPlay", &T::_clipToPlay)("_propertyChangeOnly", &T::_propertyChangeOnly);
        f("_isSequenced", &T::_isSequenced)("_sequenceEntryConfiguration", &T::_sequenceEntryConfiguration);
        f("ResetAndPlay", &T::PlayAnimation)("ResetAnimation", &T::ResetAnimation);
    }

    void OnCreated() override {
        _animator = Object().Get<Engine::ClipPlayer>();
        if (!_animator || !_clipToPlay) return;
        auto* hook = Object().Get<AnimationCodeHook>();
        _step = std::make_shared<AnimationClipSequenceStep>(*_animator, _clipToPlay,
                                                            hook ? *hook : Object().Add<AnimationCodeHook>());
    }
    void OnEnabled() override {
        PlayOnChangeBinder::OnEnabled();
        PlayIfAutomatic();
    }
    // Moves the clip to its end, so that the object has the clip's final pose when it is enabled again.
    void OnDisabled() override {
        Engine::ClipState* state = _animator && _step ? _animator->State(_clipToPlay->name) : nullptr;
        if (!state) return;
        ResetAnimation();
        state->SetTime(state->Length());
        _animator->Sample(*state);
    }

  private:
    void OnDataContextSet() override {
        PlayOnChangeBinder::OnDataContextSet();
        PlayIfAutomatic();
    }
    void PlayIfAutomatic() {
        if (!_propertyChangeOnly && _animator && _animator->PlaysOnEnable) PlayAnimation();
    }
    void PlayAnimation() override {
        if (!_step)
            return TallowLog::Error(LogCategory::Ui, "Animation binder does not contain a clip!", this);
        ResetAnimation();
        _hasPlayed = true;
        _disparateUISequenceController->Enqueue(_sequenceEntryConfiguration, {this, _step}, _isSequenced);
    }
    void ResetAnimation() {
        if (_hasPlayed) _disparateUISequenceController->Cancel(_step.get());
    }

    IDisparateUISequenceController* _disparateUISequenceController = nullptr;
    Engine::ClipPlayer::ClipPointer _clipToPlay;
    bool _propertyChangeOnly = false, _isSequenced = false, _hasPlayed = false;
    SequenceEntryConfiguration _sequenceEntryConfiguration;
    Engine::Ref<Engine::ClipPlayer> _animator;
    std::shared_ptr<AnimationClipSequenceStep> _step;
};
AUTHORED(LegacyAnimationBinder);

// Plays the default clip of the ClipPlayer on its object. Don't wait for the end of this animation: it
// reports its end only if it is skipped.
class LegacyAnimationProgrammaticAnimation final : public ProgrammaticAnimation {
    Engine::ClipPlayer* Player() const { return Object().Get<Engine::ClipPlayer>(); }

    void OnPlay() override {
        if (Player()) Player()->Play();
    }
    void OnPause() override {
        if (Player()) Player()->StopAll();
    }
    void OnResume() override { OnPlay(); }
    void OnStop() override { RestAt(0); }
    void OnSkip() override { RestAt(1); }

    void RestAt(float share) {
        Engine::ClipState* state = Player() ? Player()->DefaultState() : nullptr;
        if (!state) return;
        state->SetNormalizedTime(share);
        Player()->Sample(*state);
        Player()->StopAll();
    }
};
AUTHORED(LegacyAnimationProgrammaticAnimation);

enum class AnimationParameterType { Boolean, Float, Integer };

struct AnimationParameter {
    std::string ParameterName;
    AnimationParameterType ParameterType = AnimationParameterType::Boolean;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ParameterName", &T::ParameterName)("ParameterType", &T::ParameterType);
    }
};

// Copies its value into parameters of its object's animator.
class SimpleAnimatorBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_animationParameters", &T::_animationParameters);
    }

  private:
    void Refresh() override {
        auto* animator = Object().Get<Engine::Animator>();
        if (!animator) return;
        for (const auto& [name, type] : _animationParameters) {
            if (type == AnimationParameterType::Boolean) animator->SetBool(name, DataContext()->AsBool());
            if (type == AnimationParameterType::Float) animator->SetFloat(name, DataContext()->AsFloat());
            if (type == AnimationParameterType::Integer) animator->SetInteger(name, DataContext()->AsInt());
        }
    }

    std::vector<AnimationParameter> _animationParameters;
};
AUTHORED(SimpleAnimatorBinder);

// Drives the animator of a reward that is opened by taps. The binder has two data keys: for the number of
// taps, and for whether the reward is open.
class PinataAnimationBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_idleTriggerName", &T::_idleTriggerName)("_spawnTriggerName", &T::_spawnTriggerName);
        f("_tapTriggerName", &T::_tapTriggerName)("_completeTriggerName", &T::_completeTriggerName);
        f("_manuallyTriggerSpawn", &T::_manuallyTriggerSpawn);
    }

    void OnEnabled() override {
        UIBinderBase::OnEnabled();
        _animator = Object().Get<Engine::Animator>();
        _isOpeningComplete = false;
        if (_animator && _manuallyTriggerSpawn) _animator->SetTrigger(_spawnTriggerName);
    }
    void OnFrame(float) override {
        if (_animator && !_isOpeningComplete && _animator->CurrentState().normalizedTime >= 1)
            _animator->SetTrigger(_idleTriggerName);
    }

  private:
    void PropertyChanged(std::string_view) override {
        const bool isOpen = DataContext(1) && DataContext(1)->AsBool();
        if (std::exchange(_isOpeningComplete, isOpen) && isOpen) return;
        if (_animator) _animator->SetTrigger(isOpen ? _completeTriggerName : _tapTriggerName);
    }

    std::string _idleTriggerName = "idle", _spawnTriggerName = "spawn";
    std::string _tapTriggerName = "tap", _completeTriggerName = "complete";
    bool _manuallyTriggerSpawn = false, _isOpeningComplete = false;
    Engine::Ref<Engine::Animator> _animator;
};
AUTHORED(PinataAnimationBinder);

// Stops the binders on `_bindersToDeactivate` from showing changes of their models. It is an animation
// without any motion, so that a chain of animations can do this as one of its steps.
class DisableDataBinderAutoUpdateAnimation final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_bindersToDeactivate", &T::_bindersToDeactivate);
    }

  private:
    void OnPlay() override {
        for (const Engine::SceneObject* object : _bindersToDeactivate)
            if (auto* binder = object ? object->Get<IDataBindingAutoUpdateToggleable>() : nullptr)
                binder->AutoUpdateOnContextChangeDisabled = true;
    }

    std::vector<Engine::Ref<Engine::SceneObject>> _bindersToDeactivate;
};
AUTHORED(DisableDataBinderAutoUpdateAnimation);

// Lets a binder show the present value of its model, even if a DisableDataBinderAutoUpdateAnimation has
// stopped the binder. It is an animation without any motion, so that it can be a step in a chain of
// animations.
class TriggerDataBinderUpdateAnimation final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_binderToTrigger", &T::_binderToTrigger);
    }

  private:
    void OnPlay() override {
        if (auto* binder =
                _binderToTrigger ? _binderToTrigger->Get<IDataBindingAutoUpdateToggleable>() : nullptr)
            binder->TriggerValueUpdate();
    }

    Engine::Ref<Engine::SceneObject> _binderToTrigger;
};
AUTHORED(TriggerDataBinderUpdateAnimation);

}  // namespace Tallow
