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

// Whether one requirement is met. If the set's operator is "none of", IsFulfilled is true when the
// requirement does not hold.
struct LocalizedRequirementFulfilled {
    int32_t RequirementId = 0;
    bool IsFulfilled = false;

    bool operator==(const LocalizedRequirementFulfilled&) const = default;
};

// The result of checking a team against a set of requirements. The default is the result for a team without
// any requirements.
struct RequirementsFulfilledStatuses {
    bool AreAllRequirementsFulfilled = true;
    // In the order of the set's requirements.
    std::vector<LocalizedRequirementFulfilled> AreIndividualRequirementsFulfilled = {};
};

// How a plant affects a set of requirements, or would affect it if the plant were on the team.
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
    int32_t SuggestionPriority = DefaultPriority;  // plants with a lower number are listed first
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
