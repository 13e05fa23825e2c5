#include "client/diagnostics/routing/ErrorHandlerModule.h"

#include "client/diagnostics/routing/dialogs/ErrorDialogDisplayManager.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/diagnostics/routing/ErrorRouter.h"
#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/diagnostics/routing/messages/ErrorMarkup.h"
#include "client/diagnostics/routing/NativeAlerts.h"
#include "client/diagnostics/routing/RetryableErrorHandler.h"
#include "client/diagnostics/routing/UnhandledExceptionRouter.h"

namespace Tallow {

void ErrorHandlerModule::Configure() {
    BindInterfaceFromTo<IErrorRouter, ErrorRouter>().AndShareBindingWith<ErrorRouter>();
    BindConcreteType<RetryableErrorHandler>();
    BindConcreteType<ErrorDisplayInfoProvider>();
    BindInterfaceFromTo<IErrorMarkup, ErrorMarkupRelease>();
    BindConcreteType<ErrorDialogManager>();
    BindConcreteType<ErrorDialogDisplayManager>();
    BindConcreteType<EnableGameUiErrorDialogStep>();
    BindConcreteType<FatalErrorActionProvider>();
    BindConcreteType<FatalErrorRebootCircuitBreaker>();
    BindInterfaceFromTo<IEarlyFatalErrorThrower, NullEarlyFatalErrorThrower>();
    BindInterfaceFromTo<INativeAlertWrapper, AndroidNativeAlertWrapper>();
    BindConcreteType<UnhandledExceptionCallbackManager>();
    BindConcreteType<UnhandledExceptionRouter>();
}

}  // namespace Tallow
