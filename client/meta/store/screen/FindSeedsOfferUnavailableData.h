#pragma once

#include <string>

namespace Tallow {

// The data for the popup that says that an offer of seeds is unavailable. Pass it to the IGlobalDataTransfer.
struct FindSeedsOfferUnavailableData {
    std::string PlantNameLocId;  // empty if the popup is not about a certain plant
};

}  // namespace Tallow
