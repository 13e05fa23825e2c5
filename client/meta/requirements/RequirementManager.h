#pragma once

#include <memory>

#include "client/foundation/injection/Object.h"
#include "client/meta/requirements/RequirementStatuses.h"
#include "client/meta/units/plants/PlantInfo.h"

class LocalizedRequirement;
class RequirementsSet;

namespace Tallow {

class PlantDataManager;
class RequirementsSetEvaluator;

// Says whether a team meets a set of requirements, and what each plant has to do with that. Equal sets share
// one evaluator, which has its own copy of the set.
class RequirementManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    RequirementsFulfilledStatuses AreRequirementsFulfilled(const RequirementsSet& set,
                                                           const PlantInfos& plantTeam);
    PlantRequirementFulfillmentStatuses GetPlantRequirementFulfillmentStatuses(const RequirementsSet& set,
                                                                               const PlantInfos& plantTeam,
                                                                               const PlantInfos& allPlants);

    LocalizedRequirementMessages GetLocalizedRequirementMessages(const RequirementsSet& set);
    // Of a repeated id the last; an empty text and none for an unknown one.
    LocalizedRequirementMessage GetLocalizedRequirementMessage(const RequirementsSet& set, int32_t id);
    const LocalizedRequirement* GetLocalizedRequirement(const RequirementsSet& set, int32_t id);

  private:
    const RequirementsSetEvaluator& EvaluatorOf(const RequirementsSet& set);

    const ILocalizationManager* _localization = nullptr;
    PlantDataManager* _plants = nullptr;
    std::map<std::string, std::shared_ptr<const RequirementsSetEvaluator>> _evaluators;  // by the set's bytes
};

}  // namespace Tallow
