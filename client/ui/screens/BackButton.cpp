#include "client/ui/screens/BackButton.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Input.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

AUTHORED(SceneNodeBackButtonHandler);
INJECT_FIELDS(SceneNodeBackButtonHandler, GameComponent, _backButtonInputProvider)
INJECT_FIELDS(BackButtonInputProvider, Larkhill::Object, _frames, _navigationService, _layerService,
              _inputBlockerController)

bool SceneNodeBackButtonHandler::HandleBackButton() {
    return Engine::Pointers::IsUncovered(Object()) &&
           AnswerBackButton(_androidBackButtonResponse, _backButtonAction);
}

constexpr Engine::Key AndroidBackButtonKeyCode = Engine::Key::Escape;

void BackButtonInputProvider::PostConstruct() {
    Larkhill::Subscribe<&BackButtonInputProvider::OnUpdate>(_frames->OnUpdated, this);
}

bool BackButtonInputProvider::IsBackButtonPressed() const {
    return Engine::Input::IsDown(AndroidBackButtonKeyCode);
}

void BackButtonInputProvider::RegisterHandler(WeakRef<IBackButtonHandler> handler) {
    _orderedCustomBackButtonHandlers.push_back(handler);
}

void BackButtonInputProvider::UnregisterHandler(IBackButtonHandler* handler) {
    std::erase_if(_orderedCustomBackButtonHandlers,
                  [&](IBackButtonHandler* each) { return !each || each == handler; });
}

// Checks for both events, because the key may go down and up within one slow frame.
void BackButtonInputProvider::OnUpdate() {
    if (Engine::Input::WentDown(AndroidBackButtonKeyCode)) OnBackButtonDown();
    if (!Engine::Input::WentUp(AndroidBackButtonKeyCode)) return;
    const double now = Engine::Time::Real();
    _isRepeated = now < std::exchange(_lastPress, now) + 1;
    OnBackButtonUp();
    if (!DispatchBackAction()) OnBackButtonUnhandled();
}

bool BackButtonInputProvider::DispatchBackAction() {
    // System dialogs, such as error messages, take taps even during a tutorial or while the input is blocked.
    // So they get the back key first.
    UILayer* systemDialogs = _layerService->GetLayer(UILayerType::SystemPopupLayer);
    if (systemDialogs && systemDialogs->HandleLayerEvent(LayerEventId::BackButtonPressed, {})) return true;
    if (_inputBlockerController->IsActive()) return true;
    auto* tutorial = Larkhill::FindService<ITutorialScriptManager>();
    if (tutorial && tutorial->HandleBackButton()) return true;
    for (IBackButtonHandler* handler :
         std::vector(_orderedCustomBackButtonHandlers.rbegin(), _orderedCustomBackButtonHandlers.rend()))
        if (handler && handler->HandleBackButton()) return true;
    return _layerService->DispatchLayerEvent(LayerEventId::BackButtonPressed) ||
           _navigationService->DispatchStateEvent(NavigationStateEventId::BackButtonPressed);
}

bool AnswerBackButton(AndroidBackButtonPanelResponse response, const std::string& action) {
    using enum AndroidBackButtonPanelResponse;
    Larkhill::Injector* injector = Larkhill::Injector::Instance();
    if (!injector) return false;
    if (response == NavigationAction) injector->Get<INavigationService>()->HandleNavigationRequest(action);
    if (response == Action) injector->Get<IUIActionRegistry>()->TriggerAction(action);
    // Don't ask whether to quit if the player presses the key again and again, to close several screens.
    if (response == Suspend && !injector->Get<IBackButtonInputProvider>()->IsBackButtonRepeated())
        injector->Get<IUIPopupService>()->ActivateQuitConfirmationPopup();
    return response != None;
}

bool LacksBackButtonAction(AndroidBackButtonPanelResponse response, const std::string& action,
                           const std::string& owner) {
    using enum AndroidBackButtonPanelResponse;
    if (!action.empty() || (response != NavigationAction && response != Action)) return false;
    TallowLog::Error(LogCategory::Ui,
                     owner + " has empty Back Button " +
                         (response == Action ? "Action" : "NavigationAction") +
                         "! Set this back button action to None if you want it to do nothing. If you "
                         "want it to block other things from using the back button, set it to Block");
    return true;
}

}  // namespace Tallow
