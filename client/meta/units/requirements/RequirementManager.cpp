#include "client/meta/units/requirements/RequirementManager.h"

#include <algorithm>

#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/requirements/RequirementEvaluators.h"
#include "shared/meta/Requirements/Operators.proto.h"
#include "shared/meta/Requirements/Requirement.proto.h"

namespace Tallow {

class RequirementsSetEvaluator {
  public:
    RequirementsSetEvaluator(const RequirementsSet& set, const ILocalizationManager& localization,
                             PlantDataManager& plants)
        : Set(set) {
        for (const LocalizedRequirement& requirement : set.Requirements()) {
            ParameterizedLocString& text = Texts.emplace_back(&localization, requirement.LocId());
            _requirements.push_back(RequirementEvaluators::Build(requirement.Requirement(), {text, plants}));
        }
        _verdict = RequirementEvaluators::Combine(set.Operator(), _requirements);
    }

    RequirementsFulfilledStatuses Evaluate(const PlantInfos& team) const {
        RequirementsFulfilledStatuses statuses{_verdict(team)};
        const bool isInverted = Set.Operator() == BOOLEAN_OPERATOR_NONE_OF;
        for (int i = 0; i < Set.Requirements().size(); ++i)
            statuses.AreIndividualRequirementsFulfilled.push_back(
                {Set.Requirements()[i].Id(), _requirements[i](team) != isInverted});
        return statuses;
    }

    int IndexOf(int32_t id) const {
        int index = Set.Requirements().size() - 1;
        while (index >= 0 && Set.Requirements()[index].Id() != id)
            --index;
        return index;
    }

    const RequirementsSet Set;
    std::vector<ParameterizedLocString> Texts;

  private:
    std::vector<IRequirementEvaluator<PlantInfos>> _requirements;
    IRequirementEvaluator<PlantInfos> _verdict;
};

namespace {

// Returns how one plant affects a team, given the team's results without and with this plant. A new plant may
// break a single requirement if it makes the team meet the whole set.
RequirementFulfillmentStatus Judge(const RequirementsFulfilledStatuses& without,
                                   const RequirementsFulfilledStatuses& with, bool isOnTeam) {
    const bool completes = with.AreAllRequirementsFulfilled && !without.AreAllRequirementsFulfilled;
    const bool breaks = without.AreAllRequirementsFulfilled && !with.AreAllRequirementsFulfilled;
    bool helpsSome = false, harmsSome = false;
    for (size_t i = 0; i < with.AreIndividualRequirementsFulfilled.size(); ++i) {
        const bool was = without.AreIndividualRequirementsFulfilled[i].IsFulfilled;
        const bool is = with.AreIndividualRequirementsFulfilled[i].IsFulfilled;
        helpsSome |= is && !was;
        harmsSome |= was && !is;
    }
    if (completes && !isOnTeam) return RequirementFulfillmentStatus::FulfillsRequirement;
    if (breaks || harmsSome) return RequirementFulfillmentStatus::DisqualifiesRequirement;
    return completes || helpsSome ? RequirementFulfillmentStatus::FulfillsRequirement
                                  : RequirementFulfillmentStatus::None;
}

}  // namespace

INJECT_FIELDS(RequirementManager, Larkhill::Object, _localization, _plants)

// The serialized set can be the key, because a RequirementsSet contains no maps: equal sets have equal bytes.
const RequirementsSetEvaluator& RequirementManager::EvaluatorOf(const RequirementsSet& set) {
    auto& evaluator = _evaluators[set.SerializeAsString()];
    if (!evaluator) evaluator = std::make_shared<RequirementsSetEvaluator>(set, *_localization, *_plants);
    return *evaluator;
}

RequirementsFulfilledStatuses RequirementManager::AreRequirementsFulfilled(const RequirementsSet& set,
                                                                           const PlantInfos& plantTeam) {
    return EvaluatorOf(set).Evaluate(plantTeam);
}

PlantRequirementFulfillmentStatuses RequirementManager::GetPlantRequirementFulfillmentStatuses(
    const RequirementsSet& set, const PlantInfos& plantTeam, const PlantInfos& allPlants) {
    const RequirementsSetEvaluator& evaluator = EvaluatorOf(set);
    PlantRequirementFulfillmentStatuses result{evaluator.Evaluate(plantTeam)};
    for (size_t slot = 0; slot < plantTeam.size(); ++slot) {
        PlantInfos smaller = plantTeam;
        smaller.erase(smaller.begin() + slot);
        result.PlantStatuses[plantTeam[slot]] = Judge(evaluator.Evaluate(smaller), result.Requirements, true);
    }
    PlantInfos larger = plantTeam;
    larger.push_back(nullptr);
    for (const PlantInfo* plant : allPlants) {
        if (result.PlantStatuses.contains(plant)) continue;
        larger.back() = plant;
        result.PlantStatuses[plant] = Judge(result.Requirements, evaluator.Evaluate(larger), false);
    }

    // If a plant makes no difference to this team, judge it alone: does it meet requirements that an empty
    // team doesn't meet?
    const RequirementsFulfilledStatuses ofNobody = evaluator.Evaluate({});
    for (auto& [plant, status] : result.PlantStatuses)
        if (status == RequirementFulfillmentStatus::None)
            status = Judge(ofNobody, evaluator.Evaluate({plant}), std::ranges::count(plantTeam, plant));
    return result;
}

LocalizedRequirementMessages RequirementManager::GetLocalizedRequirementMessages(const RequirementsSet& set) {
    const RequirementsSetEvaluator& evaluator = EvaluatorOf(set);
    LocalizedRequirementMessages messages;
    for (int i = 0; i < set.Requirements().size(); ++i)
        messages.push_back({set.Requirements()[i].Id(), evaluator.Texts[i].LocalizedString()});
    return messages;
}

LocalizedRequirementMessage RequirementManager::GetLocalizedRequirementMessage(const RequirementsSet& set,
                                                                               int32_t id) {
    const RequirementsSetEvaluator& evaluator = EvaluatorOf(set);
    const int index = evaluator.IndexOf(id);
    return {id, index < 0 ? "" : evaluator.Texts[index].LocalizedString()};
}

const LocalizedRequirement* RequirementManager::GetLocalizedRequirement(const RequirementsSet& set,
                                                                        int32_t id) {
    const RequirementsSetEvaluator& evaluator = EvaluatorOf(set);
    const int index = evaluator.IndexOf(id);
    return index < 0 ? nullptr : &evaluator.Set.Requirements()[index];
}

}  // namespace Tallow
