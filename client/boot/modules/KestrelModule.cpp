/*
 * Ties the interfaces of the SDK to the wrappers behind them, so that callers ask for an interface
 * and a later module can put another class in its place. Other services are bound by class, and
 * the boot looks some of them up: ClientInitialization runs KestrelTagsCache, and
 * FullBoot::IdentityAvailableInitialization runs KestrelLogLevelChecker and
 * LogDeviceHardwareInitializable.
 */
#include "client/boot/modules/KestrelModule.h"

#include "client/boot/identity/DevicePrefsIdentityProvider.h"
#include "client/meta/social/personae/PersonaDataManager.h"
#include "client/sdkbridge/environment/KestrelEnvironmentWrappers.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"
#include "client/sdkbridge/keystone/KestrelKeystoneWrapper.h"
#include "client/sdkbridge/log/KestrelLog.h"
#include "client/sdkbridge/network/KestrelNetworkWrapper.h"
#include "client/sdkbridge/setup/KestrelLifecycleManager.h"
#include "client/sdkbridge/stores/KestrelBridge_Persistence.h"
#include "client/telemetry/beacon/IKestrelTracking.h"
#include "client/telemetry/beacon/TrackingSteps.h"

namespace Tallow {

void KestrelModule::Configure() {
    BindInterfaceFromTo<IKestrelApplicationEnvironment, KestrelApplicationEnvironmentWrapper>();
    BindInterfaceFromTo<IKestrelCorvaneEnvironment, KestrelCorvaneEnvironmentWrapper>();
    BindInterfaceFromTo<IKestrelCorvaneIdManager, KestrelCorvaneIdManagerWrapper>();
    BindInterfaceFromTo<IKestrelNetwork, KestrelNetworkWrapper>();
    BindInterfaceFromTo<IKestrelLog, KestrelLogWrapper>();
    BindConcreteType<KestrelLogLevelChecker>();
    BindConcreteType<KestrelTagsCache>();
    BindConcreteType<KestrelPersistenceServiceWrapper>();
    // ClientInitialization runs whatever is bound here as a step of its chain, so a replacement
    // must call back when it is done, or the chain stops there.
    BindInterfaceFromTo<IKestrelTracking, StubbedKestrelTrackingWrapper>();
    BindConcreteType<KestrelLifecycleManager>();
    BindConcreteType<KestrelKeystoneWrapper>();
    // Used unless a later module binds the interface again, as FullBootModule and OlderBootModule
    // do with KestrelKeystoneIdentityProvider.
    BindInterfaceFromTo<IIdentityProvider, DevicePrefsIdentityProvider>();
    BindConcreteType<PersonaDataSource>();
    BindConcreteType<PersonaDataManager>();
    BindConcreteType<LogDeviceHardwareInitializable>();
}

}  // namespace Tallow
