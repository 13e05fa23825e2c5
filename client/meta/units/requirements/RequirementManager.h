#pragma once

#include <memory>

#include "client/foundation/injection/Object.h"
#include "client/meta/units/plants/PlantInfo.h"
#include "client/meta/units/requirements/RequirementStatuses.h"

class LocalizedRequirement;
class RequirementsSet;

namespace Tallow {

class PlantDataManager;
class RequirementsSetEvaluator;

// Checks whether a team meets a set of requirements, and whether each plant helps with that. Equal sets share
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
    // These functions find a requirement of the set by its id. If several requirements have this id, the last
    // one counts. If there is none, the message is empty, and the pointer is null.
    LocalizedRequirementMessage GetLocalizedRequirementMessage(const RequirementsSet& set, int32_t id);
    const LocalizedRequirement* GetLocalizedRequirement(const RequirementsSet& set, int32_t id);

  private:
    const RequirementsSetEvaluator& EvaluatorOf(const RequirementsSet& set);

    const ILocalizationManager* _localization = nullptr;
    PlantDataManager* _plants = nullptr;
    // Maps each set of requirements, in serialized form, to its evaluator.
    std::map<std::string, std::shared_ptr<const RequirementsSetEvaluator>> _evaluators;
};

}  // namespace Tallow
