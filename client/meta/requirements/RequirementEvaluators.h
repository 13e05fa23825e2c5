#pragma once

#include <functional>

#include "client/content/localisation/LocStrings.h"
#include "client/meta/units/plants/PlantInfo.h"

class PlantRequirement;
class Requirement;

namespace Tallow {

class PlantDataManager;

// An expression, ready to be asked. It needs its message no more.
template <class T>
using IRequirementEvaluator = std::function<bool(const T&)>;

// Each leaf of an expression adds its number or name to this text while it is built.
struct RequirementEvaluatorData {
    ParameterizedLocString& LocString;
    PlantDataManager& Plants;
};

// What the client can't evaluate, or lacks a piece of, is logged here and counts as fulfilled.
namespace RequirementEvaluators {

IRequirementEvaluator<PlantInfos> Build(const Requirement& requirement, const RequirementEvaluatorData& data);
IRequirementEvaluator<PlantInfo> Build(const PlantRequirement& requirement,
                                       const RequirementEvaluatorData& data);
// An operation holds in part if one of its operands holds, whatever its operator; a leaf if it holds.
IRequirementEvaluator<PlantInfo> BuildPartial(const PlantRequirement& requirement,
                                              const RequirementEvaluatorData& data);

IRequirementEvaluator<PlantInfos> Combine(int booleanOperator,
                                          std::vector<IRequirementEvaluator<PlantInfos>> operands);

}  // namespace RequirementEvaluators

}  // namespace Tallow
