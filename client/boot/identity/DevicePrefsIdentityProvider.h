#pragma once

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"

namespace Tallow {

// Creates a persona on the device, without any server. This is only the default: both boots bind another
// provider instead.
class DevicePrefsIdentityProvider final : public Larkhill::Object, public IIdentityProvider {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    bool IsIdentityAvailable() const override;
    const KestrelBridge_KeystonePersona& CurrentPersona() const override { return _persona; }
    std::string CurrentPersonaId() const override { return _persona.personaId; }
    std::string AnonymousPlayerKey() const override { return _persona.anonymousPlayerKey; }
    void RefreshIdentity() override;

  private:
    KestrelBridge_KeystonePersona _persona;
};

}  // namespace Tallow
