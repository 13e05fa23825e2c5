#include "client/meta/units/requirements/PlantRequirementSuggestionsManager.h"

#include "client/meta/units/plants/PlantDataManager.h"
#include "shared/meta/Requirements/PlantRequirement.proto.h"
#include "shared/meta/Requirements/PlantRequirementSuggestions.proto.h"

namespace Tallow {

INJECT_FIELDS(PlantRequirementSuggestionsManager, Larkhill::Object, _plants)

PlantRequirementSuggestionStatuses
PlantRequirementSuggestionsManager::CreateNullPlantRequirementSuggestionStatuses(
    const PlantInfos& allPlants) {
    PlantRequirementSuggestionStatuses statuses;
    for (const PlantInfo* plant : allPlants)
        statuses.PlantStatuses.push_back({plant});
    return statuses;
}

PlantRequirementSuggestionStatuses PlantRequirementSuggestionsManager::EvaluatePlantRequirementSuggestions(
    const PlantRequirementSuggestions* suggestions, const PlantRequirementFulfillmentStatuses& fulfillment,
    const PlantInfos& allPlants) {
    const Evaluators& evaluators =
        EvaluatorsOf(suggestions ? *suggestions : PlantRequirementSuggestions::default_instance());
    PlantRequirementSuggestionStatuses statuses = CreateNullPlantRequirementSuggestionStatuses(allPlants);
    statuses.Requirements = fulfillment.Requirements;
    for (PlantRequirementStatus& status : statuses.PlantStatuses) {
        if (fulfillment.PlantStatuses.contains(status.Plant))
            status.FulfillmentStatus = fulfillment.PlantStatuses.at(status.Plant);
        evaluators.Decide(status);
    }
    return statuses;
}

void PlantRequirementSuggestionsManager::Evaluators::Decide(PlantRequirementStatus& status) const {
    if (IsRequired && IsRequired(*status.Plant)) {
        status.SuggestionStatus = RequirementSuggestionStatus::Required;
    } else if (status.FulfillmentStatus == RequirementFulfillmentStatus::FulfillsRequirement ||
               (IsPartlyRequired && IsPartlyRequired(*status.Plant))) {
        status.SuggestionStatus = RequirementSuggestionStatus::Suggested;
    } else {
        // If several suggestions match, the last one counts. It has the largest Priority, because ByPriority
        // is sorted.
        for (const auto& [priority, matches] : ByPriority) {
            if (!matches(*status.Plant)) continue;
            status.SuggestionStatus = RequirementSuggestionStatus::Suggested;
            status.SuggestionPriority = priority;
        }
    }
}

auto PlantRequirementSuggestionsManager::EvaluatorsOf(const PlantRequirementSuggestions& suggestions)
    -> const Evaluators& {
    const auto [entry, isNew] = _evaluators.try_emplace(suggestions.SerializeAsString());
    Evaluators& evaluators = entry->second;
    if (!isNew) return evaluators;

    ParameterizedLocString noText;
    const RequirementEvaluatorData data{noText, *_plants};
    if (suggestions.HasRequiredPlants()) {
        evaluators.IsRequired = RequirementEvaluators::Build(suggestions.RequiredPlants(), data);
        // Only a requirement that is an operation, such as "all of", can be met partly.
        if (suggestions.RequiredPlants().HasOperation())
            evaluators.IsPartlyRequired =
                RequirementEvaluators::BuildPartial(suggestions.RequiredPlants(), data);
    }
    for (const PrioritizedPlantSuggestion& suggestion : suggestions.PrioritizedSuggestions())
        evaluators.ByPriority.emplace(suggestion.Priority(),
                                      RequirementEvaluators::Build(suggestion.SuggestedPlants(), data));
    return evaluators;
}

}  // namespace Tallow
