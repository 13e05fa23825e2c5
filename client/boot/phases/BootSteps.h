#pragma once

#include "client/foundation/injection/Injector.h"
#include "client/foundation/steps/IInitializable.h"

// The phases of the boot, and the steps that mainly run other steps.
namespace Tallow {

class BootStep : public Larkhill::Object, public IInitializable {
  protected:
    // Returns a service, which is created when the step that lists it begins. Throws if it is not bound.
    template <class Service>
    static Service* Get() {
        return Larkhill::Injector::Instance()->Get<Service>();
    }
};

#define BOOT_STEP(Name)                                               \
    class Name final : public BootStep {                              \
      public:                                                         \
        void Initialize(Larkhill::Callback<> onInitialized) override; \
    }

// ClientPhase.cpp: all that needs no player.
BOOT_STEP(ClientSystemsInitialization);
BOOT_STEP(ClientInitialization);
BOOT_STEP(UiSystemInitialization);

// PlayerPhase.cpp: the player's identity and data.
BOOT_STEP(IdentityInitialization);
BOOT_STEP(PlayerInitialization);
BOOT_STEP(TelemetryInitialization);
BOOT_STEP(PlayerSessionInitialization);
BOOT_STEP(PlayerSessionInitializer);
BOOT_STEP(MetaInitialization);
BOOT_STEP(StaticDataProviderInitialization);
BOOT_STEP(PlayerDataInitialization);
BOOT_STEP(PostPlayerDataInitialization);
BOOT_STEP(NonBootGroveNovaGameStatesInitializer);

}  // namespace Tallow
