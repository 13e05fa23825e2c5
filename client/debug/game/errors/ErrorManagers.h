#pragma once

#include "client/debug/game/errors/ForceServerError.h"

namespace Tallow {

class DebugHttpRequestCoordinatorProxy;
class ICrashReportErrorReporter;
class IEarlyFatalErrorThrower;
class IErrorRouter;
class ILocalPrefs;
class RoutineCreator;
class ServerApiUriProvider;

// Debug commands that cause errors on purpose, to test how the client handles each kind of error.
class ErrorHandlingDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void RegisterNetworkErrors();
    void RegisterRoutedErrors();
    void RegisterExceptions();

    void SubmitNetworkConnectionError();
    void ForceNextStatus(int32_t httpCode);
    void ForceServerErrorResponse(int32_t responseCode, grovenova::ApiErrorCode errorCode);

    RoutineCreator* _routines = nullptr;
    IEarlyFatalErrorThrower* _earlyFatalErrorThrower = nullptr;
    Larkhill::Provider<IErrorRouter> _errorRouter;
    ServerApiUriProvider* _serverApiUriProvider = nullptr;
    DebugHttpRequestCoordinatorProxy* _proxy = nullptr;
    ForceServerError _forceServerError;
};

// Makes the next purchase fail, without sending a request.
class StoreErrorDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void ForceErrorOn(std::string_view nameOfEndpoint);

    DebugHttpRequestCoordinatorProxy* _proxy = nullptr;
    ServerApiUriProvider* _serverApiUriProvider = nullptr;
    ForceServerError _forceServerError{400, ::ApiErrorCode::OfferExpired};
};

// Causes real crashes, and enables crash reports from a developer's own build.
class CrashReportDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void OverrideReporting();

    ICrashReportErrorReporter* _reporter = nullptr;
    ILocalPrefs* _localPrefs = nullptr;
};

}  // namespace Tallow
