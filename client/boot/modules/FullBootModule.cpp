/*
 * Swaps the first step of each boot phase for the one in the namespace FullBoot, by binding
 * IInitializable again under the same three keys. This works because the later binding of a type
 * is used, and this module comes after the whole list in MasterModule. The steps bound by class
 * replace nothing: FullBoot::MetaInitialization and MetaInitialization are two types, and both
 * stay bound.
 */
#include "client/boot/modules/FullBootModule.h"

#include "client/boot/accounts/keystone/KestrelKeystoneIdentityProvider.h"
#include "client/boot/lifecycle/BootController.h"
#include "client/boot/phases/FullBootSteps.h"

namespace Tallow {

void FullBootModule::Configure() {
    BindInterfaceFromTo<IInitializable, FullBoot::ClientSystemsInitialization>(Scope::SINGLETON,
                                                                               BootPhases::Client);

    BindInterfaceFromTo<IInitializable, FullBoot::IdentityInitialization>(Scope::SINGLETON,
                                                                          BootPhases::Identity);
    // Takes the place of DevicePrefsIdentityProvider, which KestrelModule binds to the same
    // interface.
    BindInterfaceFromTo<IIdentityProvider, KestrelKeystoneIdentityProvider>();
    BindConcreteType<FullBoot::InitializeAgeCompliance>();
    BindConcreteType<FullBoot::AttemptSilentLogin>();
    BindConcreteType<FullBoot::IdentityAvailableInitialization>();
    BindConcreteType<FullBoot::ConfigInitialization>();
    BindConcreteType<FullBoot::BootAssetPreloadInitializer>();

    BindInterfaceFromTo<IInitializable, FullBoot::CompletedPlayerPhase>(Scope::SINGLETON, BootPhases::Player);
    BindConcreteType<FullBoot::PlayerInitialization>();
    BindConcreteType<FullBoot::TelemetryInitialization>();
    BindConcreteType<FullBoot::PreMetaInitialization>();
    BindConcreteType<FullBoot::MetaInitialization>();
    BindConcreteType<FullBoot::UserTagsAvailableInitialization>();
    BindConcreteType<FullBoot::PostPlayerDataInitialization>();
    BindConcreteType<FullBoot::LastParallelInitialization>();
}

}  // namespace Tallow
