/*
 * Binds the three phases of the boot to the steps in the namespace Older, on the same plan as
 * FullBootModule. Both modules use the same three keys, so if both are installed, the later one
 * decides all three phases. This module must also come after BootModule and KestrelModule, whose
 * bindings it replaces: if it came before them, theirs would be used.
 */
#include "client/boot/modules/OlderBootModule.h"

#include "client/boot/accounts/keystone/KestrelKeystoneIdentityProvider.h"
#include "client/boot/lifecycle/BootController.h"
#include "client/boot/phases/OlderBootSteps.h"

namespace Tallow {

void OlderBootModule::Configure() {
    BindInterfaceFromTo<IInitializable, Older::ClientSystemsInitialization>(Scope::SINGLETON,
                                                                            BootPhases::Client);

    BindInterfaceFromTo<IInitializable, Older::IdentityInitialization>(Scope::SINGLETON,
                                                                       BootPhases::Identity);
    // Without this line, the older boot would be left with the DevicePrefsIdentityProvider of
    // KestrelModule.
    BindInterfaceFromTo<IIdentityProvider, KestrelKeystoneIdentityProvider>();
    BindConcreteType<Older::InitializeAgeCompliance>();
    BindConcreteType<Older::AttemptSilentLogin>();
    BindConcreteType<Older::IdentityAvailableInitialization>();
    BindConcreteType<Older::ConfigInitialization>();
    BindConcreteType<Older::BootAssetPreloadInitializer>();

    BindInterfaceFromTo<IInitializable, Older::CompletedPlayerPhase>(Scope::SINGLETON, BootPhases::Player);
    BindConcreteType<Older::PlayerInitialization>();
    BindConcreteType<Older::TelemetryInitialization>();
    BindConcreteType<Older::PreMetaInitialization>();
    BindConcreteType<Older::MetaInitialization>();
    BindConcreteType<Older::UserTagsAvailableInitialization>();
    BindConcreteType<Older::PostPlayerDataInitialization>();
    BindConcreteType<Older::LastParallelInitialization>();
}

}  // namespace Tallow
