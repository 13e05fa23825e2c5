/*
 * Binds each backend step together with its provider interface, so that the object the boot
 * initializes is also the one that other classes query.
 */
#include "client/boot/identity/IdentityModule.h"

#include "client/boot/identity/BackendIdentityProviderAdapter.h"
#include "client/boot/identity/BackendInitializers.h"

namespace Tallow {

void IdentityModule::Configure() {
    BindConcreteType<BackendAppInitializer>().AndShareBindingWith<IBackendAppProvider>();
    BindConcreteType<BackendAuthInitializer>().AndShareBindingWith<IBackendAuthenticationProvider>();
    BindInterfaceFromTo<IIdentityProvider, BackendIdentityProviderAdapter>();
}

}  // namespace Tallow
