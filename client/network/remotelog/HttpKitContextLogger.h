#pragma once

#include <string>

#include "client/foundation/time/DateTime.h"

namespace Tallow {
struct HttpKitRequestTracker;
}

namespace Tallow::HttpKitContextLogger {

// Logs a failed request. The fields of the log line describe the request's last attempt, and the remote log
// sends these fields.
void LogFailedRequestWithContext(const HttpKitRequestTracker& tracker, DateTime startTime, DateTime endTime,
                                 const std::string& geoIpCountry);

}  // namespace Tallow::HttpKitContextLogger
