/*
 * Starts the SDK's push service, either enabled or disabled for a given reason, and reads back its
 * state. The listeners are handed over at the start, and their answers come later through Receive.
 */
#include "client/sdkbridge/notifications/KestrelBridge_PushRelay.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow::KestrelBridge_PushRelay {

// Each listener goes as a pair, the function Receive<Listener> and the data from Keep. Only the
// position tells the SDK which event a pair is for, and the compiler can't notice two swapped
// pairs, as their types are the same.
void Start(const std::string& userAlias, double dateOfBirth, bool sandbox, Listeners listeners) {
    sdk.PushRelay_start(
        userAlias.c_str(), dateOfBirth, sandbox, Receive<Listener>, Keep(listeners.OnRegistrationSuccess),
        Receive<Listener>, Keep(listeners.OnConnectionError), Receive<Listener>,
        Keep(listeners.OnTrackingSuccess), Receive<Listener>, Keep(listeners.OnGetInAppSuccess));
}

// The reason is passed by its number, from OPT_OUT as 0 to REGISTER_FAILURE as 2, so the
// enumerators mustn't be reordered.
void StartDisabled(const std::string& userAlias, double dateOfBirth, DisabledReason reason, bool sandbox,
                   Listeners listeners) {
    sdk.PushRelay_startDisabled(userAlias.c_str(), dateOfBirth, static_cast<int32_t>(reason), sandbox,
                                Receive<Listener>, Keep(listeners.OnRegistrationSuccess), Receive<Listener>,
                                Keep(listeners.OnConnectionError), Receive<Listener>,
                                Keep(listeners.OnTrackingSuccess), Receive<Listener>,
                                Keep(listeners.OnGetInAppSuccess));
}

bool getRegistrationStatus() { return sdk.PushRelay_getRegistrationStatus(); }

std::string getDisableStatus() { return MarshalUtility::ReadText(sdk.PushRelay_getDisableStatus()); }

}  // namespace Tallow::KestrelBridge_PushRelay
