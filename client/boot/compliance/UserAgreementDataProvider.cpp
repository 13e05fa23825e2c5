/*
 * Supplies the user agreement screen with its translated text and passes the player's consent on
 * to GameLandingState.
 */
#include "client/content/localization/ILocalizationManager.h"
#include "client/gameflow/landing/GameLandingState.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Shows the text of the user agreement, and accepts the agreement when the player taps the button.
class UserAgreementDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _gameLandingState, _namedValueService, _localizationManager);

    void Initialize() override;
    // Doesn't close the screen or check anything itself; what follows the consent is up to the
    // landing state.
    void OnAccept() { _gameLandingState->AcceptUserAgreement(); }

    GameLandingState* _gameLandingState = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
};
AUTHORED(UserAgreementDataProvider, UIDataProviderBase);

void UserAgreementDataProvider::Initialize() {
    // The translation receives its parameters by position: the game's name, then the links to the
    // EULA, the feedback terms and the privacy policy. A change of order here needs the same
    // change in the translated texts.
    AddModel(StringModel::Create(
        "UserAgreementText",
        _localizationManager->Translate(
            "USER_AGREEMENT_TEXT",
            {"Grove Siege™ 3", _namedValueService->StringValue(NamedStrings::EulaLink),
             _namedValueService->StringValue(NamedStrings::PreReleaseFeedbackTermsLink),
             _namedValueService->StringValue(NamedStrings::PrivacyAndCookiePolicyLink)})));
    AddActionListener<&UserAgreementDataProvider::OnAccept>("accept_user_agreement", this);
}

}  // namespace Tallow
