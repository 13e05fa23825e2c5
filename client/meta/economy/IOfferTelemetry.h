#pragma once

#include <string>

namespace Tallow {

// Hears what becomes of an offer. The analytics bind it.
class IOfferTelemetry {
  public:
    static constexpr const char* LivesRefillValue = "lives refill";

    virtual void SendOfferAvailableEvent(const std::string& offerName) = 0;
    virtual void TrySendOfferShownEvent(const std::string& offerName) = 0;  // once while it is available
    virtual void SendOfferTakenEvent(const std::string& offerName) = 0;
};

}  // namespace Tallow
