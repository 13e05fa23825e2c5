#include "client/boot/accounts/AccountsModule.h"

#include "client/boot/accounts/AccountTelemetry.h"
#include "client/boot/accounts/conflicts/ConflictProfileDataManager.h"
#include "client/boot/accounts/conflicts/IdentityConflictManager.h"
#include "client/boot/accounts/conflicts/ShowConflictResolution.h"
#include "client/boot/accounts/keystone/DisplayNames.h"
#include "client/boot/accounts/keystone/KeystoneCheckers.h"
#include "client/boot/accounts/keystone/KeystoneSteps.h"
#include "client/boot/accounts/linked/Authenticators.h"
#include "client/boot/accounts/linked/KestrelVantorAccountIdentityProvider.h"
#include "client/boot/accounts/linked/SilentLogin.h"

namespace Tallow {

void AccountsModule::Configure() {
    BindConcreteType<KestrelKeystoneIdentityProviderErrorHandler>();
    BindConcreteType<KestrelKeystoneInitialization>();
    BindConcreteType<BlockUntilIdentityIsAvailable>();
    BindConcreteType<KeystoneStatusChecker>();
    BindConcreteType<KeystoneAuthenticatedChecker>();
    BindConcreteType<KeystoneAuthConnectChecker>();
    BindConcreteType<KestrelKeystoneDisplayNameHelper>();
    BindConcreteType<RegistrationApiController>();

    BindConcreteType<KestrelFacebookIdentityProvider>();
    BindConcreteType<KestrelGameCenterWrapper>();
    BindConcreteType<KestrelGoogleIdentityProvider>();
    BindConcreteType<KestrelVantorAccountIdentityProvider>();
    BindConcreteType<KestrelAppleSignInIdentityProvider>();
    BindConcreteType<AuthenticatorController>();
    BindConcreteType<AuthenticatorDataManager>();
    BindConcreteType<SecondaryAuthenticatorStateChangeHandler>(Scope::EAGER_SINGLETON);
    BindConcreteType<GameCenterNativeCallbackHandler>(Scope::EAGER_SINGLETON);
    BindInterfaceFromTo<ISilentLoginManager, GoogleSilentLoginManager>();
    BindConcreteType<AttemptSilentLoginInitializable>();
    BindConcreteType<VantorLoginTelemetryDispatcher>();

    BindConcreteType<IdentityConflictDataModel>();
    BindConcreteType<IdentityConflictManager>();
    BindConcreteType<ConflictProfileDataManager>();
    BindConcreteType<BlockUntilIdentityConflictIsResolvedInitializable>();
    BindConcreteType<ShowConflictResolutionFromUserInitiatedLogin>();
    BindConcreteType<IdentityTelemetryDispatcher>();
}

}  // namespace Tallow
