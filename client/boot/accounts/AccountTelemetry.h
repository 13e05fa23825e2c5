#pragma once

#include <vector>

#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class IdentityTelemetryDispatcher final : public BaseTelemetryDispatcher {
  public:
    void DispatchConflictResolutionTelemetry(const std::string& personaID,
                                             const std::vector<std::string>& linkedPersonaIDs);
};

// Reports the steps of the login by e-mail, with the domain of the address, but never the address itself.
class VantorLoginTelemetryDispatcher final : public BaseTelemetryDispatcher {
  public:
    void LogEvent(const std::string& domain, const std::string& status, const std::string& statusCode);
};

}  // namespace Tallow
