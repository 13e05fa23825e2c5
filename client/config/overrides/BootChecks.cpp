#include "client/config/overrides/BootChecks.h"

#include <stdexcept>
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/foundation/util/ClientVersionInfo.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(ServerAvailabilityChecker, Larkhill::Object, _namedValueService, _errorRouter)

void ServerAvailabilityChecker::Initialize(Larkhill::Callback<> onInitialized) {
    if (_namedValueService->IsDisabled(NamedThrottles::ForceServerUnavailable)) return onInitialized();
    // ServerUnavailable is a client error code, but the player should see the dialog for the domain
    // ServerApi.
    _errorRouter->OnError(TallowError::Builder(ClientErrorCode::ServerUnavailable)
                              .SetErrorDomain(ErrorDomain::ServerApi)
                              .SetFlag(TallowErrorFlags::Unrecoverable));
}

INJECT_FIELDS(MinClientVersionChecker, Larkhill::Object, _namedValueService, _errorRouter)

void MinClientVersionChecker::Initialize(Larkhill::Callback<> onInitialized) {
    if (!ShouldUpdateClient()) return onInitialized();
    _errorRouter->OnError(TallowError::Builder(ClientErrorCode::ClientOutOfDate));
}

bool MinClientVersionChecker::ShouldUpdateClient() const {
    const std::string& minimum = _namedValueService->StringValue(NamedStrings::MinClientVersion);
    try {
        return !minimum.empty() &&
               ClientVersionInfo(minimum).IsGreaterThan(ClientVersionInfo(BuildInfo::BuildVersion));
    } catch (const std::invalid_argument&) {
        TallowLog::Error(LogCategory::System, "Build and/or NVS Client versions are malformed.");
        _errorRouter->OnError(TallowError::Builder(ClientErrorCode::InvalidClientVersion,
                                                   "Something's wrong with your client version."));
        return false;
    }
}

}  // namespace Tallow
