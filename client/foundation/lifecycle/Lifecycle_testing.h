#pragma once

#include <stdexcept>
#include <vector>

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/lifecycle/ILifecycleController.h"

// Stand-ins for services of client/boot, for tests of libraries that can't depend on client/boot.
namespace Tallow {

// Replaces the identity service in tests. The player is always signed in.
class FakeIdentityProvider final : public Larkhill::Object, public IIdentityProvider {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override { onInitialized(); }
    bool IsIdentityAvailable() const override { return isAvailable; }
    const KestrelBridge_KeystonePersona& CurrentPersona() const override {
        throw std::logic_error("This player has only an id");
    }
    std::string CurrentPersonaId() const override { return isAvailable ? personaId : ""; }
    std::string AnonymousPlayerKey() const override { return isAvailable ? "key-" + personaId : ""; }
    void RefreshIdentity() override { OnPersonaUpdated(); }

    bool isAvailable = true;
    std::string personaId = "7";
};

// Replaces the lifecycle controller in tests. Only records that it was asked to quit or to reboot.
class RecordingLifecycleController final : public Larkhill::Object, public ILifecycleController {
  public:
    void Quit() override { ++quits; }
    void SoftReboot(SoftRebootReason reason, const std::string&) override { reboots.push_back(reason); }

    int quits = 0;
    std::vector<SoftRebootReason> reboots;
};

}  // namespace Tallow
