#pragma once

#include <functional>

#include "client/content/localization/LocStrings.h"
#include "client/meta/units/plants/PlantInfo.h"

class PlantRequirement;
class Requirement;

namespace Tallow {

class PlantDataManager;

// A function that checks a requirement. It may outlive the message from which it was built.
template <class T>
using IRequirementEvaluator = std::function<bool(const T&)>;

// The data for building an evaluator. LocString is the requirement's message: the numbers and names in the
// requirement become its parameters.
struct RequirementEvaluatorData {
    ParameterizedLocString& LocString;
    PlantDataManager& Plants;
};

// Builds functions that check requirements. A requirement that the client doesn't know, or that is
// incomplete, counts as fulfilled.
namespace RequirementEvaluators {

IRequirementEvaluator<PlantInfos> Build(const Requirement& requirement, const RequirementEvaluatorData& data);
IRequirementEvaluator<PlantInfo> Build(const PlantRequirement& requirement,
                                       const RequirementEvaluatorData& data);
// Builds a function that returns true if the plant meets the requirement. If the requirement combines several
// others, even with "and", it is enough that the plant meets one of them.
IRequirementEvaluator<PlantInfo> BuildPartial(const PlantRequirement& requirement,
                                              const RequirementEvaluatorData& data);

IRequirementEvaluator<PlantInfos> Combine(int booleanOperator,
                                          std::vector<IRequirementEvaluator<PlantInfos>> operands);

}  // namespace RequirementEvaluators

}  // namespace Tallow
