#include "client/ui/popups/UIPopup.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/buttons/TallowButton.h"
#include "engine/anim/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

AUTHORED(UIPopup);
AUTHORED(BasicFlagPopup);
INJECT_FIELDS(UIDataProvidedPopup, PopupBase, _gameEventManager)

void UIPopup::OnFirstInitialize() {
    if (_defaultButton) _defaultButton->Clicked.Listen(*this, [this] { DefaultAction(); });
    if (_closeButton) _closeButton->Clicked.Listen(*this, [this] { OnCloseButton(); });
}

void UIPopup::PreAnimateIn() {
    PopupBase::PreAnimateIn();
    if (CanvasGroup && !TransitionAnimator) CanvasGroup->Alpha = 1;
    if (ContainingLayer()) _scrim = ContainingLayer()->HoldScrim(ScrimType, DefaultAnimationDuration);
}

void UIPopup::PreAnimateOut() {
    PopupBase::PreAnimateOut();
    _scrim.Release();
}

bool UIPopup::HandleLayerEvent(int32_t eventId, ActionParams eventParameters) {
    if (eventId != LayerEventId::BackButtonPressed || _answers.empty() || IsClosing() ||
        _androidBackButtonResponse == AndroidBackButtonPopupResponse::Block)
        return PopupBase::HandleLayerEvent(eventId, eventParameters);
    // The back key presses the last answer that is shown. If none is shown, the key does nothing: only code
    // can close such a popup.
    const std::vector<Engine::SceneObject*> answers = ShownAnswers();
    if (!answers.empty()) answers.back()->Get<TallowButton>()->OnSubmit({});
    return true;
}

bool UIDataProvidedPopup::Initialize(const PopupInitializationDetails& details) {
    PopupBase::Initialize(details);
    const ModelRef<UIPopUpModel> model = GenerateModel(details);
    if (model) _gameEventManager->Broadcast(GameEvents::Application::OnPopUpDisplayed, {model});
    return model;
}

bool BasicFlagPopup::Initialize(const PopupInitializationDetails& details) {
    UIDataProvidedPopup::Initialize(details);
    _closePopupAction = TryConvertInitObject<BasicFlagPopupInitData>(details).ClosePopupAction;
    return true;
}

void BasicFlagPopup::OnFirstInitialize() {
    if (_tapToContinueBtn) _tapToContinueBtn->Clicked.Listen(*this, [this] { _closePopupAction(); });
}

ModelRef<UIPopUpModel> BasicFlagPopup::GenerateModel(const PopupInitializationDetails&) {
    return NewModel<BasicFlagPopupModel>();
}

}  // namespace Tallow
