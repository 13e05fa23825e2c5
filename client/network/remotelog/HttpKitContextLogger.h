#pragma once

#include <string>

#include "client/foundation/time/DateTime.h"

namespace Tallow {
struct HttpKitRequestTracker;
}

namespace Tallow::HttpKitContextLogger {

// Logs one line, with everything that is known about the request's last attempt as its fields. The remote log
// sends these fields.
void LogFailedRequestWithContext(const HttpKitRequestTracker& tracker, DateTime startTime, DateTime endTime,
                                 const std::string& geoIpCountry);

}  // namespace Tallow::HttpKitContextLogger
