#include "client/ui/buttons/TallowButton.h"

#include "client/content/audio/GameSoundManager.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TallowButton);
INJECT_FIELDS(TallowButton, GameComponentOver, _soundManager, _inputGate, _inputBlockerController)

bool TallowButton::CanInteract() const {
    return IsActive() && !_isDragging &&
           _inputGate->CanInteract(Object(), _ignoreAllowDenyList, _ignorePanelTransitions);
}

void TallowButton::OnPointerClick(const Engine::PointerEvent& event) {
    if (!_inputGate->TakesTap(Object(), event)) return;
    _inputGate->CheckIsOnDenyList(Object());
    OnInteractAttempted(&event);
    _inputGate->ReportTargetInteract(Object());
    if (!CanInteract()) return;
    if (IsInteractable() && _delayActionAfterAnimation && _onUpAnimationComponent)
        StartRoutine(ExecuteAfterAnimation(event));
    else
        ExecuteInteraction(event);
}

// Waits for the button's animation, and then handles the click. If the button is disabled meanwhile, this
// routine ends: the click is lost, and the input blocker is released.
Engine::Routine TallowButton::ExecuteAfterAnimation(Engine::PointerEvent event) {
    const UIHold hold = _inputBlockerController->Hold("TallowButtonDelayedAction");
    while (_onUpAnimationComponent && _onUpAnimationComponent->IsPlaying())
        co_await Engine::NextFrame();
    ExecuteInteraction(event);
}

void TallowButton::ExecuteInteraction(const Engine::PointerEvent& event) {
    PlayPressSound();
    for (const TallowAudioEvent& sound : OptionalAudioEventsOnPress)
        if (_soundManager) _soundManager->PlayOptionalTallowAudioEvent(sound.IdOrDefault());
    if (!IsInteractable()) return;
    Button::OnPointerClick(event);
    OnInteractSucceeded(&event);
}

void TallowButton::OnSubmit(const Engine::PointerEvent& event) {
    if (!_inputGate->TakesKey(Object())) return;
    _inputGate->CheckIsOnDenyList(Object());
    OnInteractAttempted(&event);
    if (!CanInteract()) return;
    PlayPressSound();
    if (!IsInteractable()) return;
    OnInteractSucceeded(&event);
    Button::OnSubmit(event);
}

void TallowButton::PlayPressSound() {
    const int32_t id = CanBeUsed() ? SoundOnPress.Id : SoundOnDeactivatedPress.Id;
    if (_soundManager && SoundOnPress.PlaySound && id != 0) _soundManager->PlayTallowAudioEvent(id);
}

void TallowButton::OnBeginDrag(const Engine::PointerEvent&) {
    _inputGate->CheckIsOnDenyList(Object());
    if (CanInteract()) _isDragging = true;
}

void TallowButton::TrackPress(bool& flag, bool value) {
    const bool wasPressed = _isDown && _isInside;
    flag = value;
    if (wasPressed != (_isDown && _isInside)) (wasPressed ? PointerUp : PointerDown).Raise();
}

void TallowButton::OnPointerDown(const Engine::PointerEvent& event) {
    TrackPress(_isDown, true);
    Button::OnPointerDown(event);
}

void TallowButton::OnPointerUp(const Engine::PointerEvent& event) {
    TrackPress(_isDown, false);
    Button::OnPointerUp(event);
}

void TallowButton::OnPointerEnter(const Engine::PointerEvent& event) {
    TrackPress(_isInside, true);
    Button::OnPointerEnter(event);
}

void TallowButton::OnPointerExit(const Engine::PointerEvent& event) {
    TrackPress(_isInside, false);
    Button::OnPointerExit(event);
}

void TallowBaseButton::OnCreated() {
    if (auto* button = Object().Get<Engine::Button>()) button->Clicked.Listen(*this, [this] { OnClick(); });
}

void TallowBaseButton::OnClick() {
    const Larkhill::Action<> proceed(this, &TallowBaseButton::DoButtonAction);
    for (const InterceptButtonActionDelegate& intercept : std::vector(OnValidateButtonClick))
        if (intercept(proceed)) return;
    DoButtonAction();
}

}  // namespace Tallow
