#pragma once

#include <vector>

#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class IdentityTelemetryDispatcher final : public BaseTelemetryDispatcher {
  public:
    void DispatchConflictResolutionTelemetry(const std::string& personaID,
                                             const std::vector<std::string>& linkedPersonaIDs);
};

// How far players get with the login by e-mail. Of their address it is told only the domain.
class VantorLoginTelemetryDispatcher final : public BaseTelemetryDispatcher {
  public:
    void LogEvent(const std::string& domain, const std::string& status, const std::string& statusCode);
};

}  // namespace Tallow
