#pragma once

#include "client/content/audio/TallowAudioEvent.h"
#include "client/ui/panels/DataBoundPanel.h"
#include "client/ui/screens/BackButton.h"
#include "client/ui/sequences/IUISequenceStep.h"
#include "client/ui/stately/INavigationService.h"

namespace Engine {
struct Clip;
class ClipPlayer;
}  // namespace Engine

namespace Tallow {

class AnimationCodeHook;
class GameSoundManager;
class InputGate;
class UISequence;

enum class UIPanelTransitionType {
    None,
    AnimatorAnimation,  // not supported: the panel appears and disappears at once
    LegacyAnimation,    // plays a clip
    CanvasFade,
};

// The game's panel, which all screens use. It blocks all input during its transitions.
class UIPanel : public DataBoundPanelBase, public ITransitionSource {
    INJECTABLE();

  public:
    Engine::Ref<Engine::ClipPlayer> TransitionAnimation;
    Engine::Ref<Tallow::AnimationCodeHook> AnimationCodeHook;  // must be on TransitionAnimation's object

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        PanelBase::Fields(f);
        f("layer", &T::_layer)("_audioAfterShowComplete", &T::_audioAfterShowComplete);
        f("_androidBackButtonResponse", &T::_androidBackButtonResponse)("backButtonAction",
                                                                        &T::_backButtonAction);
        f("TransitionAnimation", &T::TransitionAnimation)("AnimationCodeHook", &T::AnimationCodeHook);
        auto in = f.Within(&T::_in);
        in("_transitionInType", &Transition::type)("_canvasFadeIntroDuration", &Transition::fadeSeconds);
        in("_transitionInClip", &Transition::clip)("_transitionInAudioEvent", &Transition::sound);
        in("_isTransitionInSequenced", &Transition::isSequenced);
        in("_inTransitionSequenceConfiguration", &Transition::sequence);
        auto out = f.Within(&T::_out);
        out("_transitionOutType", &Transition::type)("_canvasFadeOutroDuration", &Transition::fadeSeconds);
        out("_transitionOutClip", &Transition::clip)("_transitionOutAudioEvent", &Transition::sound);
        out("_isTransitionOutSequenced", &Transition::isSequenced);
        out("_outTransitionSequenceConfiguration", &Transition::sequence);
    }

    std::string GetLayerId() const override { return LayerIdOf(_layer); }
    std::string_view RequestedTransition() const override;
    virtual void SetInteractable(bool isInteractable);

    bool HandleLayerEvent(int32_t eventId, ActionParams eventParameters) override;
    void PrepareForDisplay() override;
    void OnShowComplete() override;
    void OnHideComplete() override;

    void OnCreated() override;
    void OnFrame(float dt) override;
    void OnDisabled() override { _inputBlock.Release(); }

  protected:
    void AnimateIn() override;
    void AnimateOut() override;
    void CompleteAnimation() override { StopTransition(); }

  private:
    struct Transition {
        UIPanelTransitionType type = UIPanelTransitionType::None;
        float fadeSeconds = -1;
        std::shared_ptr<const Engine::Clip> clip;
        TallowAudioEvent sound;
        bool isSequenced = false;
        SequenceEntryConfiguration sequence;
    };

    void Play(const Transition& transition, float endAlpha, const char* blockerId, void (UIPanel::*onEnd)());
    void StopTransition();
    void PlaySound(const TallowAudioEvent& sound);

    GameSoundManager* _gameSoundManager = nullptr;
    IDisparateUISequenceController* _disparateUISequenceController = nullptr;
    InputBlockerController* _inputBlockerController = nullptr;
    InputGate* _inputGate = nullptr;

    UILayerType _layer = UILayerType::MainLayer;
    Transition _in, _out;
    TallowAudioEvent _audioAfterShowComplete;
    AndroidBackButtonPanelResponse _androidBackButtonResponse = AndroidBackButtonPanelResponse::None;
    std::string _backButtonAction;

    std::shared_ptr<UISequence> _runningTransition;
    UIHold _inputBlock;
};

}  // namespace Tallow
