#pragma once

#include <climits>
#include <map>
#include <string>
#include <vector>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

class PlantInfo;

struct LocalizedRequirementMessage {
    int32_t RequirementId = 0;
    std::string Message;  // translated
};
using LocalizedRequirementMessages = std::vector<LocalizedRequirementMessage>;

// Whether a requirement is on the good side of its set: under "none of", that it does not hold.
struct LocalizedRequirementFulfilled {
    int32_t RequirementId = 0;
    bool IsFulfilled = false;

    bool operator==(const LocalizedRequirementFulfilled&) const = default;
};

// What a set says of a team. As it is made, it is that of no set.
struct RequirementsFulfilledStatuses {
    bool AreAllRequirementsFulfilled = true;
    std::vector<LocalizedRequirementFulfilled> AreIndividualRequirementsFulfilled = {};  // in the set's order
};

// What it does to a set to have a plant on the team.
enum class RequirementFulfillmentStatus : int32_t { None, FulfillsRequirement, DisqualifiesRequirement };
ENUM_NAMES(RequirementFulfillmentStatus, None, FulfillsRequirement, DisqualifiesRequirement)

struct PlantRequirementFulfillmentStatuses {
    RequirementsFulfilledStatuses Requirements = {};
    std::map<const PlantInfo*, RequirementFulfillmentStatus> PlantStatuses = {};
};

enum class RequirementSuggestionStatus : int32_t { None, Suggested, Required };
ENUM_NAMES(RequirementSuggestionStatus, None, Suggested, Required)

struct PlantRequirementStatus {
    static constexpr int32_t DefaultPriority = INT32_MAX;

    const PlantInfo* Plant = nullptr;
    RequirementFulfillmentStatus FulfillmentStatus = RequirementFulfillmentStatus::None;
    RequirementSuggestionStatus SuggestionStatus = RequirementSuggestionStatus::None;
    int32_t SuggestionPriority = DefaultPriority;  // the lower, the earlier
};

struct PlantRequirementSuggestionStatuses {
    RequirementsFulfilledStatuses Requirements = {};
    std::vector<PlantRequirementStatus> PlantStatuses = {};

    PlantRequirementStatus StatusOf(const PlantInfo* plant) const {
        for (const PlantRequirementStatus& status : PlantStatuses)
            if (status.Plant == plant) return status;
        return {plant};
    }
};

}  // namespace Tallow
