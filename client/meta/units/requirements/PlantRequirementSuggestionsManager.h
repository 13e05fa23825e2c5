#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/units/requirements/RequirementEvaluators.h"
#include "client/meta/units/requirements/RequirementStatuses.h"

class PlantRequirementSuggestions;

namespace Tallow {

// Marks the plants that a set of requirements demands or suggests.
class PlantRequirementSuggestionsManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    static PlantRequirementSuggestionStatuses CreateNullPlantRequirementSuggestionStatuses(
        const PlantInfos& allPlants);
    // `suggestions` may be null.
    PlantRequirementSuggestionStatuses EvaluatePlantRequirementSuggestions(
        const PlantRequirementSuggestions* suggestions,
        const PlantRequirementFulfillmentStatuses& fulfillment, const PlantInfos& allPlants);

  private:
    struct Evaluators {
        IRequirementEvaluator<PlantInfo> IsRequired, IsPartlyRequired;  // may be empty
        std::multimap<int32_t, IRequirementEvaluator<PlantInfo>> ByPriority;

        void Decide(PlantRequirementStatus& status) const;
    };

    const Evaluators& EvaluatorsOf(const PlantRequirementSuggestions& suggestions);

    PlantDataManager* _plants = nullptr;
    // Maps the suggestions, in serialized form, to the functions that evaluate them.
    std::map<std::string, Evaluators> _evaluators;
};

}  // namespace Tallow
