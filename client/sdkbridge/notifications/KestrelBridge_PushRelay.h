#pragma once

#include <cstdint>
#include <string>

#include "client/foundation/events/Action.h"

// Registers the device for notifications that a server sends.
namespace Tallow::KestrelBridge_PushRelay {

enum class DisabledReason : int32_t { OPT_OUT, GAME_SERVER, REGISTER_FAILURE };

using Listener = Larkhill::Action<int32_t /* statusCode */, const std::string&>;

// Any of the listeners may be empty.
struct Listeners {
    Listener OnRegistrationSuccess;  // gets the token
    Listener OnConnectionError;      // gets the error's message
    Listener OnTrackingSuccess, OnGetInAppSuccess;
};

void Start(const std::string& userAlias, double dateOfBirth, bool sandbox, Listeners listeners = {});
void StartDisabled(const std::string& userAlias, double dateOfBirth, DisabledReason reason, bool sandbox,
                   Listeners listeners = {});
bool getRegistrationStatus();
std::string getDisableStatus();

}  // namespace Tallow::KestrelBridge_PushRelay
