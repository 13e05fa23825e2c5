#pragma once

#include <string>

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

struct KestrelBridge_KeystonePersona;

// Provides the persona and the ids of the player. The texts are empty until the player has an identity.
class IIdentityProvider : public IInitializable {
  public:
    virtual bool IsIdentityAvailable() const = 0;
    virtual const KestrelBridge_KeystonePersona& CurrentPersona() const = 0;
    virtual std::string CurrentPersonaId() const = 0;
    virtual std::string AnonymousPlayerKey() const = 0;
    virtual void RefreshIdentity() = 0;

    Larkhill::Event<> OnPersonaUpdated;  // raised once the functions above return the new persona
};

}  // namespace Tallow
