#pragma once

#include <string>

namespace Tallow {

// The data for the popup that says that an offer of seeds is unavailable. Pass it to the IGlobalDataTransfer.
struct FindSeedsOfferUnavailableData {
    std::string PlantNameLocId;  // empty for no plant in particular
};

}  // namespace Tallow
