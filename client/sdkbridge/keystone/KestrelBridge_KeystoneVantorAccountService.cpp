#include "client/sdkbridge/keystone/KestrelBridge_KeystoneVantorAccountService.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

namespace KestrelBridge_KeystoneVantorAccountService {

State GetState() { return State(sdk.KeystoneVantorAccount_getState()); }

std::string GetUserId() { return MarshalUtility::ReadText(sdk.KeystoneVantorAccount_getUserId()); }

void RequestAccessToken(RequestCallback callback) {
    sdk.KeystoneVantorAccount_requestAccessToken(Receive<RequestCallback>, Keep(callback));
}

void RegisterEmail(const std::string& email, const OptionalText& dob, const std::string& languageCode,
                   const std::string& countryCode, RequestCallback callback) {
    sdk.KeystoneVantorAccount_registerEmail(email.c_str(), dob.c_str(), languageCode.c_str(),
                                            countryCode.c_str(), Receive<RequestCallback>, Keep(callback));
}

void RegisterPhone(const std::string& phone, const std::string& regionCode, const OptionalText& dob,
                   const std::string& languageCode, const std::string& countryCode,
                   RequestCallback callback) {
    sdk.KeystoneVantorAccount_registerPhone(phone.c_str(), regionCode.c_str(), dob.c_str(),
                                            languageCode.c_str(), countryCode.c_str(),
                                            Receive<RequestCallback>, Keep(callback));
}

void ResendRegistrationCodeEmail(const std::string& email, RequestCallback callback) {
    sdk.KeystoneVantorAccount_resendRegistrationCodeEmail(email.c_str(), Receive<RequestCallback>,
                                                          Keep(callback));
}

void ResendRegistrationCodePhone(const std::string& phone, const std::string& regionCode,
                                 RequestCallback callback) {
    sdk.KeystoneVantorAccount_resendRegistrationCodePhone(phone.c_str(), regionCode.c_str(),
                                                          Receive<RequestCallback>, Keep(callback));
}

void LoginWithCodeEmail(const std::string& email, const std::string& code, RequestCallback callback) {
    sdk.KeystoneVantorAccount_loginWithCodeEmail(email.c_str(), code.c_str(), Receive<RequestCallback>,
                                                 Keep(callback));
}

void LoginWithCodeEmail(const std::string& email, const std::string& code, bool globalOptin,
                        RequestCallback callback) {
    sdk.KeystoneVantorAccount_loginWithCodeAndGlobalOptinEmail(email.c_str(), code.c_str(), globalOptin,
                                                               Receive<RequestCallback>, Keep(callback));
}

void LoginWithCodePhone(const std::string& phone, const std::string& regionCode, const std::string& code,
                        RequestCallback callback) {
    sdk.KeystoneVantorAccount_loginWithCodePhone(phone.c_str(), regionCode.c_str(), code.c_str(),
                                                 Receive<RequestCallback>, Keep(callback));
}

void LoginWithPasswordEmail(const std::string& email, const std::string& password, RequestCallback callback) {
    sdk.KeystoneVantorAccount_loginWithPasswordEmail(email.c_str(), password.c_str(),
                                                     Receive<RequestCallback>, Keep(callback));
}

void LoginWithPasswordPhone(const std::string& phone, const std::string& regionCode,
                            const std::string& password, RequestCallback callback) {
    sdk.KeystoneVantorAccount_loginWithPasswordPhone(phone.c_str(), regionCode.c_str(), password.c_str(),
                                                     Receive<RequestCallback>, Keep(callback));
}

void Logout() { sdk.KeystoneVantorAccount_logout(); }

}  // namespace KestrelBridge_KeystoneVantorAccountService

}  // namespace Tallow
