#pragma once

#include "client/foundation/injection/Injector.h"
#include "client/foundation/steps/IInitializable.h"

// The phases of the boot, and the steps that mainly run other steps.
namespace Tallow {

class BootStep : public Larkhill::Object, public IInitializable {
  protected:
    // Returns a service, and creates it if necessary. Throws if the service is not bound.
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

// The steps in ClientPhase.cpp, which run before the player is identified.
BOOT_STEP(ClientSystemsInitialization);
BOOT_STEP(ClientInitialization);
BOOT_STEP(UiSystemInitialization);

// The steps in PlayerPhase.cpp, which identify the player and load their data.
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
