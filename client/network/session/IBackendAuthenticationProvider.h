#pragma once

#include <string>
#include "client/foundation/events/Callback.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

// Signs the player in with the backend, and provides the id token with which the client opens a session.
// Implemented in client/boot.
class IBackendAuthenticationProvider {
  public:
    Larkhill::Event<> OnAuthenticated;  // raised after a sign-in, but not after a refresh

    virtual bool IsAvailable() const = 0;
    virtual const std::string& UserId() const = 0;
    virtual const std::string& IdToken() const = 0;
    virtual DateTime IdTokenExpiry() const = 0;  // by the server's clock
    virtual void SignInAnonymously(Larkhill::Callback<> authenticated) = 0;
    // Gets a new id token, and then calls back. If that fails, passes an error to the error router instead.
    virtual void Refresh(Larkhill::Callback<> refreshed) = 0;
};

}  // namespace Tallow
