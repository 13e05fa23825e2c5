#include <fmt/format.h>

#include "client/gameflow/landing/GameLandingState.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The text of the user agreement, which is the same in all languages, and its one answer.
class UserAgreementDataProvider final : public UIDataProvider {
    INJECTABLE();

    void Initialize() override;
    void OnAccept() { _gameLandingState->AcceptUserAgreement(); }

    GameLandingState* _gameLandingState = nullptr;
    const INamedValueService* _namedValueService = nullptr;
};
AUTHORED(UserAgreementDataProvider, UIDataProviderBase);
INJECT_FIELDS(UserAgreementDataProvider, UIDataProvider, _gameLandingState, _namedValueService)

void UserAgreementDataProvider::Initialize() {
    constexpr const char* kText =
        "The Purpose of this Beta is to give a select group of gamers an opportunity to try out {0} and give "
        "us "
        "feedback. If you participate in this Beta, we will also collect data necessary to improve {0}, "
        "diagnose "
        "crash incidents, and communicate with you. All data is collected in accordance with our Privacy and "
        "Cookies Policy. Please review the Pre-release Feedback Agreement thoroughly.\n\n"
        "I have read and accept the\n\n"
        "<link=\"{1}\"><u>User Agreement,</u></link>\n\n"
        "<link=\"{2}\"><u>Pre-release Feedback Agreement</u></link>\n\n"
        "and Vantor's\n\n"
        "<link=\"{3}\"><u>Privacy and Cookies Policy</u></link>";

    AddModel(StringModel::Create(
        "UserAgreementText",
        fmt::format(kText, "Grove Siege™ 3", _namedValueService->StringValue(NamedStrings::EulaLink),
                    _namedValueService->StringValue(NamedStrings::PreReleaseFeedbackTermsLink),
                    _namedValueService->StringValue(NamedStrings::PrivacyAndCookiePolicyLink))));
    AddActionListener<&UserAgreementDataProvider::OnAccept>("accept_user_agreement", this);
}

}  // namespace Tallow
