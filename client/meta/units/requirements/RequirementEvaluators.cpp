#include "client/meta/units/requirements/RequirementEvaluators.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/Requirements/Operators.proto.h"
#include "shared/meta/Requirements/PlantRequirement.proto.h"
#include "shared/meta/Requirements/PlantTeamRequirement.proto.h"
#include "shared/meta/Requirements/Requirement.proto.h"

namespace Tallow::RequirementEvaluators {

namespace {

using Data = RequirementEvaluatorData;

constexpr auto kAlwaysFulfilled = [](const auto&) { return true; };

auto LogAndFulfil(const std::string& fault) {
    TallowLog::Error(LogCategory::Gameplay, fault);
    return kAlwaysFulfilled;
}

template <class T>
IRequirementEvaluator<T> BuildBoolean(int booleanOperator, std::vector<IRequirementEvaluator<T>> operands) {
    if (!BooleanOperator_IsValid(booleanOperator))
        return LogAndFulfil("BooleanOperatorEvaluator: Unknown BooleanOperator " +
                            std::to_string(booleanOperator));
    return [booleanOperator, operands = std::move(operands)](const T& value) {
        const auto holds = [&](const auto& operand) { return operand(value); };
        if (booleanOperator == BOOLEAN_OPERATOR_ALL_OF) return std::ranges::all_of(operands, holds);
        return std::ranges::any_of(operands, holds) == (booleanOperator == BOOLEAN_OPERATOR_ANY_OF);
    };
}

using RequirementEvaluators::Build;
IRequirementEvaluator<PlantInfos> Build(const PlantTeamRequirement& requirement, const Data& data);

template <class T, class Operation>
IRequirementEvaluator<T> BuildOperation(int booleanOperator, const Operation& operation, const Data& data) {
    std::vector<IRequirementEvaluator<T>> operands;
    for (const auto& operand : operation.Operands())
        operands.push_back(Build(operand, data));
    return BuildBoolean(booleanOperator, std::move(operands));
}

IRequirementEvaluator<int32_t> BuildComparison(bool isPresent, const IntegerComparison& comparison,
                                               const Data& data) {
    if (!isPresent) return LogAndFulfil("IntegerComparisionEvaluator: The comparison is missing");
    const int32_t bound = comparison.Value();
    data.LocString.AddParam(comparison.ValueLocIndex(), bound);
    switch (comparison.Operator()) {
        case COMPARISON_OPERATOR_EQUAL:
            return [=](int32_t value) { return value == bound; };
        case COMPARISON_OPERATOR_GREATER_OR_EQUAL:
            return [=](int32_t value) { return value >= bound; };
        case COMPARISON_OPERATOR_LESS_THAN_OR_EQUAL:
            return [=](int32_t value) { return value <= bound; };
        default:
            return LogAndFulfil("IntegerComparisionEvaluator: Unknown ComparisonOperator " +
                                std::to_string(comparison.Operator()));
    }
}

template <class Leaf>
IRequirementEvaluator<PlantInfo> BuildLevelIs(const Leaf& leaf, PlantLevelInfo PlantInfo::* track,
                                              const Data& data) {
    return [track, fits = BuildComparison(leaf.HasComparison(), leaf.Comparison(), data)](
               const PlantInfo& plant) { return fits((plant.*track).CurrentLevel()); };
}

IRequirementEvaluator<PlantInfo> BuildIdIs(const IdIs& leaf, const Data& data) {
    if (const PlantInfo* plant = data.Plants.GetPlantInfoById(leaf.UnitId()))
        data.LocString.AddParam(leaf.LocIndex(), plant->NameLocId());
    return [id = leaf.UnitId()](const PlantInfo& plant) { return plant.UnitId() == id; };
}

IRequirementEvaluator<PlantInfo> BuildRarityIs(const RarityIs& leaf, const Data& data) {
    const auto rarity = static_cast<Tallow::Rarity>(leaf.Rarity());
    data.LocString.AddParam(leaf.LocIndex(), PlantInfo::RarityToRarityLocId(rarity));
    return [rarity](const PlantInfo& plant) { return plant.Rarity() == rarity; };
}

// Builds a function that counts the plants that meet the requirement, and passes their number to `isEnough`.
// A plant that is on the team twice counts twice.
template <class Leaf>
IRequirementEvaluator<PlantInfos> BuildCount(IRequirementEvaluator<int32_t> isEnough, const Leaf& leaf,
                                             const Data& data) {
    if (!leaf.HasRequirement())
        return LogAndFulfil("PlantTeamRequirementEvaluator: The plant requirement is missing");
    return [isEnough, satisfies = Build(leaf.Requirement(), data)](const PlantInfos& team) {
        return isEnough(static_cast<int32_t>(
            std::ranges::count_if(team, [&](const PlantInfo* plant) { return satisfies(*plant); })));
    };
}

IRequirementEvaluator<PlantInfos> Build(const PlantTeamRequirement& requirement, const Data& data) {
    if (requirement.HasOperation())
        return BuildOperation<PlantInfos>(requirement.Operation().Operator(), requirement.Operation(), data);
    if (requirement.HasTeamSizeIs()) {
        const TeamSizeIs& leaf = requirement.TeamSizeIs();
        return [fits = BuildComparison(leaf.HasComparison(), leaf.Comparison(), data)](
                   const PlantInfos& team) { return fits(static_cast<int32_t>(team.size())); };
    }
    if (requirement.HasHasPlantSatisfying())
        return BuildCount([](int32_t count) { return count > 0; }, requirement.HasPlantSatisfying(), data);
    if (requirement.HasHasManyPlantsSatisfying()) {
        const HasManyPlantsSatisfying& leaf = requirement.HasManyPlantsSatisfying();
        return BuildCount(BuildComparison(leaf.HasHowMany(), leaf.HowMany(), data), leaf, data);
    }
    return kAlwaysFulfilled;
}

}  // namespace

IRequirementEvaluator<PlantInfos> Build(const Requirement& requirement, const Data& data) {
    if (requirement.HasOperation())
        return BuildOperation<PlantInfos>(requirement.Operation().Operator(), requirement.Operation(), data);
    if (requirement.HasPlantTeam()) return Build(requirement.PlantTeam(), data);
    const auto* field = Requirement::descriptor()->FindFieldByNumber(requirement.Expression_case());
    return LogAndFulfil("RequirementEvaluator: Unknown Requirement.Expression " +
                        (field ? field->name() : "None"));
}

IRequirementEvaluator<PlantInfo> Build(const PlantRequirement& requirement, const Data& data) {
    if (requirement.HasOperation())
        return BuildOperation<PlantInfo>(requirement.Operation().Operator(), requirement.Operation(), data);
    if (requirement.HasIdIs()) return BuildIdIs(requirement.IdIs(), data);
    if (requirement.HasLevelIs()) return BuildLevelIs(requirement.LevelIs(), &PlantInfo::BaseLevelInfo, data);
    if (requirement.HasPlantFoodLevelIs())
        return BuildLevelIs(requirement.PlantFoodLevelIs(), &PlantInfo::PlantFoodLevelInfo, data);
    if (requirement.HasTacobilityLevelIs())
        return BuildLevelIs(requirement.TacobilityLevelIs(), &PlantInfo::TacobilityLevelInfo, data);
    if (requirement.HasRarityLevelIs()) return BuildRarityIs(requirement.RarityLevelIs(), data);
    return LogAndFulfil("PlantRequirementEvaluator: Unknown PlantRequirement.Expression None");
}

IRequirementEvaluator<PlantInfo> BuildPartial(const PlantRequirement& requirement, const Data& data) {
    if (!requirement.HasOperation()) return Build(requirement, data);
    return BuildOperation<PlantInfo>(BOOLEAN_OPERATOR_ANY_OF, requirement.Operation(), data);
}

IRequirementEvaluator<PlantInfos> Combine(int booleanOperator,
                                          std::vector<IRequirementEvaluator<PlantInfos>> operands) {
    return BuildBoolean(booleanOperator, std::move(operands));
}

}  // namespace Tallow::RequirementEvaluators
