#include "client/ui/screens/UIPanel.h"

#include <fmt/format.h>

#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/animation/AnimationTriggers.h"
#include "client/ui/animation/SequenceSteps.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/sequences/UISequence.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Tweens.h"
#include "engine/controls/ScrollRect.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

AUTHORED(UIPanel);
INJECT_FIELDS(UIPanel, DataBoundPanelBase, _gameSoundManager, _disparateUISequenceController,
              _inputBlockerController, _inputGate)

void UIPanel::OnCreated() {
    constexpr auto kClip = UIPanelTransitionType::LegacyAnimation;
    if (AnimationCodeHook || (_in.type != kClip && _out.type != kClip)) return;
    AnimationCodeHook = TransitionAnimation->Object().Add<Tallow::AnimationCodeHook>();
    TallowLog::Error(
        LogCategory::Ui,
        fmt::format("SceneNode '{0}' wants to use animation transitions, but doesn't have an "
                    "AnimationCodeHook component attached, which is required. Adding automatically to "
                    "prevent errors; please add the component to '{0}' to prevent creating components "
                    "at runtime.",
                    Object().Name()));
}

void UIPanel::OnFrame(float dt) {
    UpdateReadyForDisplay();
    DataBoundPanelBase::OnFrame(dt);
}

// Scrolls the lists of a dialog to their top, because the panel comes back from the asset cache as it was
// left. The lists of a page keep their place, for a player who returns from another page.
void UIPanel::PrepareForDisplay() {
    if (_layer != UILayerType::MainLayer)
        for (auto* scrollRect : Object().GetAllBelow<Engine::ScrollRect>(Engine::Include::Inactive))
            scrollRect->SetNormalizedPosition(Engine::Axis::Vertical, 1);
    DataBoundPanelBase::PrepareForDisplay();
}

void UIPanel::SetInteractable(bool isInteractable) {
    if (CanvasGroup) CanvasGroup->IsInteractable = isInteractable;
}

std::string_view UIPanel::RequestedTransition() const {
    if (_androidBackButtonResponse != AndroidBackButtonPanelResponse::NavigationAction) return {};
    return _backButtonAction;
}

bool UIPanel::HandleLayerEvent(int32_t eventId, ActionParams) {
    return eventId == LayerEventId::BackButtonPressed &&
           _androidBackButtonResponse != AndroidBackButtonPanelResponse::None &&
           !LacksBackButtonAction(_androidBackButtonResponse, _backButtonAction,
                                  "UI Panel (" + Object().Name() + ")") &&
           (!_inputGate->HasBeenSeen(Object()) ||
            AnswerBackButton(_androidBackButtonResponse, _backButtonAction));
}

// ---- Transitions

void UIPanel::AnimateIn() {
    // A fade-in that interrupts a fade-out goes on from the present opacity.
    if (_in.type != UIPanelTransitionType::CanvasFade)
        SetAlpha(OriginalAlpha());
    else if (!_runningTransition)
        SetAlpha(0);
    Play(_in, OriginalAlpha(), "UIPanelAnimateIn", &UIPanel::OnShowComplete);
}

void UIPanel::AnimateOut() { Play(_out, 0, "UIPanelAnimateOut", &UIPanel::OnHideComplete); }

void UIPanel::Play(const Transition& transition, float endAlpha, const char* blockerId,
                   void (UIPanel::*onEnd)()) {
    StopTransition();
    if (IsActive()) _inputBlock = _inputBlockerController->Hold(blockerId);

    UISequenceBuilder builder;
    builder.AppendCallback({this, [this, &transition] { PlaySound(transition.sound); }});
    if (transition.type == UIPanelTransitionType::CanvasFade && CanvasGroup)
        builder.AppendStep({this, std::make_shared<TweenSequenceStep>(
                                      Engine::Tweens::Fade(*CanvasGroup, endAlpha, transition.fadeSeconds))});
    if (transition.type == UIPanelTransitionType::LegacyAnimation && transition.clip)
        builder.AppendStep({this, std::make_shared<AnimationClipSequenceStep>(
                                      *TransitionAnimation, transition.clip, *AnimationCodeHook)});
    _runningTransition = builder.AppendCallback({this, onEnd}).Build();
    _disparateUISequenceController->Enqueue(transition.sequence, _runningTransition, transition.isSequenced);
}

void UIPanel::StopTransition() {
    _inputBlock.Release();
    if (std::shared_ptr<UISequence> running = std::exchange(_runningTransition, nullptr)) running->Stop();
}

void UIPanel::OnShowComplete() {
    if (CurrentAnimationState() != UIAnimationStateBasic::AnimatingIn) return;
    StopTransition();
    SetAlpha(OriginalAlpha());
    PlaySound(_audioAfterShowComplete);
    DataBoundPanelBase::OnShowComplete();
}

void UIPanel::OnHideComplete() {
    if (CurrentAnimationState() != UIAnimationStateBasic::AnimatingOut) return;
    StopTransition();
    DataBoundPanelBase::OnHideComplete();
}

void UIPanel::PlaySound(const TallowAudioEvent& sound) {
    if (_gameSoundManager && sound.Id != 0)
        _gameSoundManager->PlayOptionalTallowAudioEvent(sound.IdOrDefault());
}

}  // namespace Tallow
