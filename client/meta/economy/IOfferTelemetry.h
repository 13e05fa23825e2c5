#pragma once

#include <string>

namespace Tallow {

// Reports when an offer is available, shown and taken. The analytics bind an implementation.
class IOfferTelemetry {
  public:
    static constexpr const char* LivesRefillValue = "lives refill";

    virtual void SendOfferAvailableEvent(const std::string& offerName) = 0;
    // Does nothing if the offer is not available, or was already reported as shown.
    virtual void TrySendOfferShownEvent(const std::string& offerName) = 0;
    virtual void SendOfferTakenEvent(const std::string& offerName) = 0;
};

}  // namespace Tallow
