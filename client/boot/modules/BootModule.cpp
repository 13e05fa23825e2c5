/*
 * Binds the classes that take the client through a boot, and gives each of the three phases its
 * first step. A phase is an IInitializable bound under a key of BootPhases. The steps below it are
 * bound by their own class, because steps look each other up with Get, which throws if a class is
 * not bound.
 */
#include "client/boot/modules/BootModule.h"

#include "client/boot/lifecycle/BootController.h"
#include "client/boot/lifecycle/DevelopmentInitializations.h"
#include "client/boot/lifecycle/EntryPoint.h"
#include "client/boot/lifecycle/LifecycleController.h"
#include "client/boot/modules/FullBootModule.h"
#include "client/boot/phases/BootSteps.h"
#include "client/foundation/propagation/DataPropagationEventDispatcher.h"

namespace Tallow {

void BootModule::Configure() {
    // INT32_MIN is the lowest possible rank and puts the controller ahead of the other eager
    // services. The shared binding makes both types lead to one controller, and so to one reset
    // flag.
    BindConcreteType<LifecycleController>(Scope::EAGER_SINGLETON)
        .Rank(INT32_MIN)
        .AndShareBindingWith<ILifecycleController>();
    BindConcreteType<BootController>();
    BindConcreteType<BootState>();
    BindConcreteType<DevelopmentInitializations>();
    BindConcreteType<DataPropagationEventDispatcher>().AndShareBindingWith<IDataPropagationEventDispatcher>();

    BindInterfaceFromTo<IInitializable, ClientSystemsInitialization>(Scope::SINGLETON, BootPhases::Client);
    BindConcreteType<ClientInitialization>();
    BindConcreteType<UiSystemInitialization>();

    BindInterfaceFromTo<IInitializable, IdentityInitialization>(Scope::SINGLETON, BootPhases::Identity);

    BindInterfaceFromTo<IInitializable, PlayerInitialization>(Scope::SINGLETON, BootPhases::Player);
    BindConcreteType<TelemetryInitialization>();
    BindConcreteType<PlayerSessionInitialization>();
    BindConcreteType<PlayerSessionInitializer>();
    BindConcreteType<MetaInitialization>();
    BindConcreteType<StaticDataProviderInitialization>();
    BindConcreteType<PlayerDataInitialization>();
    BindConcreteType<PostPlayerDataInitialization>();
    BindConcreteType<NonBootGroveNovaGameStatesInitializer>();

    // The flag is read while the modules are configured, so a later change has no effect on this
    // boot.
    if (EntryPoint::UsesFullBoot) Install<FullBootModule>();
}

}  // namespace Tallow
