#pragma once

#include "client/boot/accounts/linked/LinkedAccountProviders.h"

namespace Tallow {

class ILocalPrefs;

enum class VantorAccountLoginState : int32_t {
    RegisterEmailError,
    RegistrationSuccessful,
    VerifyEmailError,
    ResendCodeSuccessful,
    ResendCodeError,
    VerifyEmailSuccessful,
};
ENUM_NAMES(VantorAccountLoginState, RegisterEmailError, RegistrationSuccessful, VerifyEmailError,
           ResendCodeSuccessful, ResendCodeError, VerifyEmailSuccessful)

// The player's Vantor account: a code that is sent to their e-mail address logs them in. Broadcasts
// "VantorAccountLoginStateChange" after each step, or when the error dialog of a failed step is closed.
class KestrelVantorAccountIdentityProvider final : public LinkedAccountProvider {
    INJECTABLE();

  public:
    KestrelVantorAccountIdentityProvider()
        : LinkedAccountProvider(SecondaryAuthenticatorType::AuthenticatorLantern) {}

    void RegisterWithEmail(const std::string& email, const OptionalText& dob, const std::string& languageCode,
                           const std::string& countryCode);
    void LoginEmailWithCode(const std::string& code);
    void ResendCode();
    void AbandonStep() { _step.End(); }    // the latest step can still succeed, but no longer shows an error
    std::string GetCachedEmailId() const;  // the last address that was entered; empty after the login
    std::string GetLinkedEmail() const;    // empty while no account is linked

    AuthenticatorState GetState() const override;
    void Login() override {}  // the login screen calls the functions above instead
    void Logout() override;

  private:
    void OnConnected() override;
    Larkhill::ObjectHandle NewStep();
    void Tell(VantorAccountLoginState state);
    void RaiseError(const std::string& logPrefix, const IKestrelError& error,
                    VantorAccountLoginState failure);

    ILocalPrefs* _prefs = nullptr;
    Larkhill::HandleSource _step;  // the latest step; failures of earlier steps are ignored
};

}  // namespace Tallow
