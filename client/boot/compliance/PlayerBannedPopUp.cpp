#include "client/boot/compliance/PlayerBannedPopUp.h"

#include "client/boot/compliance/PlayerBanManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/navigation/CustomerSupportManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/binders/TimerBinders.h"
#include "client/ui/buttons/TallowButton.h"
#include "engine/anim/Animator.h"
#include "engine/controls/Button.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

AUTHORED(PlayerBannedPopUp);
INJECT_FIELDS(PlayerBannedPopUp, UIPopup, _lifecycleController, _serverClock, _playerBanManager,
              _localizationManager, _namedValueService, _customerSupportManager)

bool PlayerBannedPopUp::Initialize(const PopupInitializationDetails& details) {
    UIPopup::Initialize(details);
    const auto& ban = TryConvertInitObject<PlayerBannedInitData>(details);
    _targetTime = TimeConversion::TryParseUtc(ban.BannedUntil);

    const ILocalizationManager& texts = *_localizationManager;
    _title->SetText(texts.Translate(_targetTime ? "PLAYER_SUSPEND_TITLE" : "PLAYER_BAN_TITLE"));
    _message->SetText(texts.Translate(_targetTime ? "PLAYER_SUSPEND_DESCRIPTION" : "PLAYER_BAN_DESCRIPTION"));
    _personaId->SetText(texts.Translate("GENERIC_PLAYER_ID", {ban.AnonymousId}));
    _timerInfo->SetActive(_targetTime.has_value());
    ActivateContinueButton(false);
    if (_targetTime) ShowTimeLeft();
    return true;
}

void PlayerBannedPopUp::OnFirstInitialize() {
    UIPopup::OnFirstInitialize();
    _supportButton->Clicked.Listen(*this, [this] {
        _customerSupportManager->OpenExternalHelpURL(CustomerSupportManager::CarelineURL::BannedOrSuspended);
    });
    _continueButton->Clicked.Listen(*this, [this] { EndSuspension(); });
}

void PlayerBannedPopUp::ActivateContinueButton(bool isActive) {
    _continueButton->Object().SetActive(isActive);
}

void PlayerBannedPopUp::OnFrame(float dt) {
    UIPopup::OnFrame(dt);
    if (!_targetTime || IsClosing()) return;
    if (_serverClock->Now() < *_targetTime)
        ShowTimeLeft();
    else
        EndSuspension();
}

void PlayerBannedPopUp::ShowTimeLeft() {
    _timerInfoData->SetText(TimerBinderUtils::BuildFormattedTimeSpan(*_targetTime - _serverClock->Now(), {},
                                                                     _localizationManager));
}

void PlayerBannedPopUp::EndSuspension() {
    _targetTime.reset();
    _playerBanManager->CloseBanPopup();
    if (_namedValueService->BoolValue(NamedBools::SoftRebootFromBannedPopup))
        _lifecycleController->SoftReboot(SoftRebootReason::PlayerBanned);
    else
        _lifecycleController->Quit();
}

}  // namespace Tallow
