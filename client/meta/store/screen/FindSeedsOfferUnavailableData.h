#pragma once

#include <string>

namespace Tallow {

// Through the IGlobalDataTransfer, for the popup that says that an offer is unavailable: whose seeds it was.
struct FindSeedsOfferUnavailableData {
    std::string PlantNameLocId;  // empty for no plant in particular
};

}  // namespace Tallow
