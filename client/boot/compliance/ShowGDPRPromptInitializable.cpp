/*
 * Holds the boot until the player has answered the third-party consent prompt, or passes straight
 * through if no prompt is due. Initialize keeps the callback and opens the screen; the accept
 * event then leads to OnAccept, which ends the step.
 */
#include "client/boot/compliance/ShowGDPRPromptInitializable.h"

#include "client/boot/compliance/BootScreenOpener.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/gameflow/loading/LoadingScreenController.h"

namespace Tallow {

INJECT_FIELDS(ShowGDPRPromptInitializable, Larkhill::Object, _gdprDataManager, _screenOpener,
              _loadingScreenController, _gameEventManager)

void ShowGDPRPromptInitializable::Initialize(Larkhill::Callback<> onInitialized) {
    if (!_gdprDataManager->ShouldShowThirdPartyGDPRPrompt()) return onInitialized();
    _onInitialized = std::move(onInitialized);
    // Consent counts only if the player gives it, so the prompt opens with its switch off.
    _gdprDataManager->SetFlag(GDPRKey::ThirdPartyOptOut, true);
    // Subscribes before the screen opens, so that an early accept event isn't missed.
    Subscribe<&ShowGDPRPromptInitializable::OnAccept>(_gameEventManager,
                                                      GameEvents::GDPR::GDPRBootPromptAccept, this);
    _screenOpener->Open("show_gdpr_prompt");
}

void ShowGDPRPromptInitializable::OnAccept() {
    _gameEventManager->Unsubscribe(this);
    // Marked only here, so a game closed before the player accepts leaves the prompt unmarked.
    _gdprDataManager->MarkThirdPartyGDPRPromptAsShown();
    _loadingScreenController->ShowLoadingScreen();
    _onInitialized();
}

}  // namespace Tallow
