#pragma once

#include <vector>

#include "shared/meta/Requirements/Requirement.proto.h"

namespace Tallow {

// For the popup of "show_unfulfilled_requirements": a set, and those of it to list.
struct UnfulfilledRequirementsConfig {
    ::RequirementsSet RequirementsSet;
    std::vector<const LocalizedRequirement*>
        UnfulfilledRequirements;  // as the RequirementsController tells them
};

}  // namespace Tallow
