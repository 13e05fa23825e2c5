#pragma once

#include <cstdint>

#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"

// The links that lead to the login by e-mail.
namespace Tallow::VantorLoginUris {

inline constexpr const char* AutoVerify = "AutoVerify";

inline std::string GoToVantorLogin() {
    return DeeplinkNavigationUris::GoTo(DeeplinkNavigationStateIds::VantorLoginStateId);
}

// Returns the deeplink for the e-mail. It opens the login screen, and enters the code.
inline std::string CreateBackToGameWithCodeNavigationAction(int32_t code) {
    return GoToVantorLogin() + DeeplinkNavigationUris::ActionSeparator +
           DeeplinkNavigationUris::CreateEventBroadcastNavigationAction(AutoVerify, std::to_string(code));
}

}  // namespace Tallow::VantorLoginUris
