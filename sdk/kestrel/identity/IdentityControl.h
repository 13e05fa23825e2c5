#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "sdk/kestrel_api.h"

// What tests may do to the stand-in's identity service, once it has been started.
namespace Kestrel::Control {

// For good: an e-mail address; or "AUTHENTICATOR_GOOGLE" or "AUTHENTICATOR_FACEBOOK", whose login succeeds
// from then on. If it belongs to another persona, the login meets a conflict.
KESTREL_EXPORT void AddAccount(const std::string& account, const std::string& personaId = "");
KESTREL_EXPORT std::string CodeInTheMail();  // empty if none waits

// Where the age requirements say that the player is, for this process; empty for the device's own country.
KESTREL_EXPORT void SetCountry(const std::string& countryCode);

// Until the next start. The listeners are told.
KESTREL_EXPORT void SetIdentityStatus(int32_t status, std::optional<int32_t> errorCode = {});

}  // namespace Kestrel::Control
