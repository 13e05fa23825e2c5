#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "sdk/kestrel_api.h"

// Lets tests control the identity service of the SDK's stand-in. Call Kestrel_Start first.
namespace Kestrel::Control {

// Adds an account permanently, so that logging in to it succeeds. `account` is an e-mail address,
// "AUTHENTICATOR_GOOGLE" or "AUTHENTICATOR_FACEBOOK". If the account belongs to another persona, logging in
// leads to a persona conflict.
KESTREL_EXPORT void AddAccount(const std::string& account, const std::string& personaId = "");
KESTREL_EXPORT std::string CodeInTheMail();  // empty if there is no mail

// Sets the country that the age requirements name, until the process ends. Empty means the device's country.
KESTREL_EXPORT void SetCountry(const std::string& countryCode);

// Sets the player's sign-in status until the next sign-in or Kestrel_Start, and notifies the client's
// listeners.
KESTREL_EXPORT void SetIdentityStatus(int32_t status, std::optional<int32_t> errorCode = {});

}  // namespace Kestrel::Control
