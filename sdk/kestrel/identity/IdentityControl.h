#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "sdk/kestrel_api.h"

// Lets tests control the stand-in's identity service. Call Kestrel_Start first.
namespace Kestrel::Control {

// Adds an account permanently: an e-mail address, or "AUTHENTICATOR_GOOGLE" or "AUTHENTICATOR_FACEBOOK",
// whose login succeeds from then on. If the account belongs to another persona, logging in leads to a persona
// conflict.
KESTREL_EXPORT void AddAccount(const std::string& account, const std::string& personaId = "");
KESTREL_EXPORT std::string CodeInTheMail();  // empty if there is no mail

// Sets the country that the age requirements name, until the process ends. Empty means the device's country.
KESTREL_EXPORT void SetCountry(const std::string& countryCode);

// Lasts until the next start. Notifies the listeners.
KESTREL_EXPORT void SetIdentityStatus(int32_t status, std::optional<int32_t> errorCode = {});

}  // namespace Kestrel::Control
