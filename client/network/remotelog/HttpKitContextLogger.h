#pragma once

#include <string>

#include "client/foundation/time/DateTime.h"

namespace Tallow {
struct HttpKitRequestTracker;
}

namespace Tallow::HttpKitContextLogger {

// One line, with all that is known of the request's last attempt as its fields: the remote log sends those.
void LogFailedRequestWithContext(const HttpKitRequestTracker& tracker, DateTime startTime, DateTime endTime,
                                 const std::string& geoIpCountry);

}  // namespace Tallow::HttpKitContextLogger
