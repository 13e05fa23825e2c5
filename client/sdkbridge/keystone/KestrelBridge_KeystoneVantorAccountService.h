#pragma once

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/core/KestrelValue.h"

namespace Tallow {

// The player's Vantor account, to which the player logs in with an e-mail address or a phone number.
namespace KestrelBridge_KeystoneVantorAccountService {

enum class State : int32_t { LOGGED_IN, LOGGED_OUT };
inline constexpr const char* GLOBAL_OPT_IN_KEY = "globalOptin";
using RequestCallback = Larkhill::Callback<const JsonNode&, const KestrelErrorHandle&>;

State GetState();
std::string GetUserId();
void RequestAccessToken(RequestCallback callback);

// These two functions send the player a code. The date of birth is "yyyy-MM-dd".
void RegisterEmail(const std::string& email, const OptionalText& dob, const std::string& languageCode,
                   const std::string& countryCode, RequestCallback callback);
void RegisterPhone(const std::string& phone, const std::string& regionCode, const OptionalText& dob,
                   const std::string& languageCode, const std::string& countryCode, RequestCallback callback);
void ResendRegistrationCodeEmail(const std::string& email, RequestCallback callback);
void ResendRegistrationCodePhone(const std::string& phone, const std::string& regionCode,
                                 RequestCallback callback);

void LoginWithCodeEmail(const std::string& email, const std::string& code, RequestCallback callback);
void LoginWithCodeEmail(const std::string& email, const std::string& code, bool globalOptin,
                        RequestCallback callback);
void LoginWithCodePhone(const std::string& phone, const std::string& regionCode, const std::string& code,
                        RequestCallback callback);
void LoginWithPasswordEmail(const std::string& email, const std::string& password, RequestCallback callback);
void LoginWithPasswordPhone(const std::string& phone, const std::string& regionCode,
                            const std::string& password, RequestCallback callback);
void Logout();

}  // namespace KestrelBridge_KeystoneVantorAccountService

}  // namespace Tallow
