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

// The player's account with us: a code goes to their e-mail address, and logs them in.
// "VantorAccountLoginStateChange" tells of each step; of a failure only when its dialog has been answered.
class KestrelVantorAccountIdentityProvider final : public LinkedAccountProvider {
    INJECTABLE();

  public:
    KestrelVantorAccountIdentityProvider()
        : LinkedAccountProvider(SecondaryAuthenticatorType::AuthenticatorLantern) {}

    void RegisterWithEmail(const std::string& email, const OptionalText& dob, const std::string& languageCode,
                           const std::string& countryCode);
    void LoginEmailWithCode(const std::string& code);
    void ResendCode();
    std::string GetCachedEmailId() const;  // where the last code went, until the login
    std::string GetLinkedEmail() const;    // empty while none is linked

    AuthenticatorState GetState() const override;
    void Login() override {}  // its screen does that, step by step
    void Logout() override;

  private:
    class FailedStep;

    void OnConnected() override;
    Larkhill::ObjectHandle NewStep();
    void Tell(VantorAccountLoginState state);
    void RaiseError(const std::string& logPrefix, const IKestrelError& error,
                    VantorAccountLoginState failure);

    ILocalPrefs* _prefs = nullptr;
    Larkhill::HandleSource _step;  // the newest: what goes wrong with an earlier one is no matter any more
};

}  // namespace Tallow
