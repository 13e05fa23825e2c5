#include "client/boot/accounts/linked/KestrelVantorAccountIdentityProvider.h"

#include <fmt/format.h>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/util/CallWhenIgnored.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneVantorAccountService.h"

namespace Tallow {

namespace Account = KestrelBridge_KeystoneVantorAccountService;

INJECT_FIELDS(KestrelVantorAccountIdentityProvider, LinkedAccountProvider, _prefs)

// The preference with the e-mail address for which a code was requested. It is stored, because the player may
// close the game before they follow the link in the mail.
static constexpr char kEmailAwaitingCode[] = "EmailAwaitingCode";

void KestrelVantorAccountIdentityProvider::RegisterWithEmail(const std::string& email,
                                                             const OptionalText& dob,
                                                             const std::string& languageCode,
                                                             const std::string& countryCode) {
    _prefs->Shared().SetString(kEmailAwaitingCode, email, true);
    Account::RegisterEmail(email, dob, languageCode, countryCode,
                           {NewStep(), [this](const JsonNode&, const KestrelErrorHandle& error) {
                                if (error->IsNull())
                                    return Tell(VantorAccountLoginState::RegistrationSuccessful);
                                RaiseError("Error registering VantorAccount email: ", *error,
                                           VantorAccountLoginState::RegisterEmailError);
                            }});
}

Larkhill::ObjectHandle KestrelVantorAccountIdentityProvider::NewStep() {
    _step.End();
    return _step.Of(this);
}

std::string KestrelVantorAccountIdentityProvider::GetCachedEmailId() const {
    return _prefs->Shared().GetString(kEmailAwaitingCode);
}

std::string KestrelVantorAccountIdentityProvider::GetLinkedEmail() const { return Account::GetUserId(); }

void KestrelVantorAccountIdentityProvider::LoginEmailWithCode(const std::string& code) {
    const std::string email = GetCachedEmailId();
    if (StringExtensions::IsNullOrWhiteSpace(email))
        return TallowLog::Error(LogCategory::Kestrel,
                                "Attempting to login with code without valid cached email.");
    const auto onAnswer = [this, step = NewStep()](const JsonNode&, const KestrelErrorHandle& error) {
        if (error->IsNull()) return HandleLoginStateChange(GetState());
        // The player may type the code and also follow the link in the mail. Once one of them has succeeded,
        // the error of the other doesn't matter.
        if (step.Get() && GetState() != AuthenticatorState::LoggedIn)
            RaiseError("Error in Login email: ", *error, VantorAccountLoginState::VerifyEmailError);
    };
    Account::LoginWithCodeEmail(email, code, onAnswer);
}

void KestrelVantorAccountIdentityProvider::ResendCode() {
    const std::string email = GetCachedEmailId();
    if (StringExtensions::IsNullOrWhiteSpace(email))
        return TallowLog::Error(LogCategory::Kestrel,
                                "Attempting to resend code without valid cached email.");
    Account::ResendRegistrationCodeEmail(
        email, {NewStep(), [this](const JsonNode&, const KestrelErrorHandle& error) {
                    if (error->IsNull()) return Tell(VantorAccountLoginState::ResendCodeSuccessful);
                    RaiseError("Error in resend code: ", *error, VantorAccountLoginState::ResendCodeError);
                }});
}

AuthenticatorState KestrelVantorAccountIdentityProvider::GetState() const {
    return StateOf(static_cast<int32_t>(Account::GetState()));
}

void KestrelVantorAccountIdentityProvider::Logout() {
    Account::Logout();
    HandleLoginStateChange(AuthenticatorState::LoggedOut);
}

void KestrelVantorAccountIdentityProvider::OnConnected() {
    _prefs->Shared().DeleteKey(kEmailAwaitingCode);
    Tell(VantorAccountLoginState::VerifyEmailSuccessful);
    LinkedAccountProvider::OnConnected();
}

void KestrelVantorAccountIdentityProvider::Tell(VantorAccountLoginState state) {
    _eventManager->Broadcast(GameEvents::VantorAccount::VantorAccountLoginStateChange, state);
}

void KestrelVantorAccountIdentityProvider::RaiseError(const std::string& logPrefix,
                                                      const IKestrelError& error,
                                                      VantorAccountLoginState failure) {
    TallowLog::Error(LogCategory::Kestrel, logPrefix + error.ToString());
    const bool isOfRegistration = failure == VantorAccountLoginState::RegisterEmailError;
    const bool isOfNetwork = error.GetCode() >= KestrelErrorCode::NETWORK_UNSUPPORTED_CONNECTION_TYPE &&
                             error.GetCode() <= KestrelErrorCode::NETWORK_CONNECTION_ERROR;
    const ClientErrorCode code = isOfNetwork ? ClientErrorCode::NoNetworkConnection
                                 : error.GetCode() == KestrelErrorCode::STORAGE_FULL
                                     ? ClientErrorCode::InsufficientStorageSpace
                                 : isOfRegistration ? ClientErrorCode::VantorAccountRegisterEmailError
                                                    : ClientErrorCode::VantorAccountVerifyEmailError;
    const std::string reason =
        fmt::format("Oops, something went wrong.\nError reason : {}[{}] \nPlease try again later.",
                    error.GetReason(), Larkhill::EnumUtil::ToString(error.GetCode()));
    TallowError::ErrorBuilder builder = TallowError::Builder(code, isOfNetwork ? error.GetReason() : reason);
    if (isOfRegistration) builder.SetFlag(TallowErrorFlags::DontSendToCrashReport);
    // If no new code could be sent, show a general text, because the usual text of this error says that the
    // player has typed a wrong code.
    if (failure == VantorAccountLoginState::ResendCodeError &&
        code == ClientErrorCode::VantorAccountVerifyEmailError)
        builder.SetUserErrorTitleOverride("ERROR_GAME_HEADER")
            .SetUserErrorMessageOverride("GENERIC_ERROR_TRY_AGAIN_LATER");
    // When the player closes the error dialog, the login screen returns to the step that has failed, so that
    // they can try again.
    const auto returnToStep = [this, failure](const TallowError& ignored) {
        Tell(failure);
        if (failure != VantorAccountLoginState::ResendCodeError) Ignore(ignored);
    };
    _errorRouter->OnError(builder.SetIgnorableObject(std::make_shared<CallWhenIgnored>(returnToStep)));
}

}  // namespace Tallow
