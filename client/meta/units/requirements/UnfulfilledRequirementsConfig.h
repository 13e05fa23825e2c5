#pragma once

#include <vector>

#include "shared/meta/Requirements/Requirement.proto.h"

namespace Tallow {

// The data for the popup that "show_unfulfilled_requirements" opens: a set of requirements, and the
// requirements of this set that the popup lists.
struct UnfulfilledRequirementsConfig {
    ::RequirementsSet RequirementsSet;
    // As returned by the RequirementsController.
    std::vector<const LocalizedRequirement*> UnfulfilledRequirements;
};

}  // namespace Tallow
