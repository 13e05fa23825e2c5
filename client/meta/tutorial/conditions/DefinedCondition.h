#pragma once

#include "client/meta/tutorial/conditions/ITutorialCondition.h"
#include "tutorial/schemas/shared/TutorialConditionDefinition.proto.h"

namespace Tallow {

class TutorialServices;

// A condition of the game data: its definition, and the row of its kind.
class DefinedCondition final : public ITutorialCondition {
  public:
    using Definition = grovenova::TutorialConditionDefinition;
    using Check = bool (*)(const Definition&, const TutorialServices&);

    // None for a definition without a kind, or of a kind that the game does not support; that is logged.
    static TutorialConditionPointer Make(const Definition& definition, TutorialServices& services);

    DefinedCondition(Definition definition, Check check, const TutorialServices& services)
        : _definition(std::move(definition)), _check(check), _services(services) {}

    bool CheckCondition() const override { return _check(_definition, _services); }
    const Definition& ToConditionDefinition() const { return _definition; }  // as it was understood

  private:
    const Definition _definition;
    const Check _check;
    const TutorialServices& _services;
};

// The live value stands on the left. An unknown comparison is logged, and does not hold.
bool CompareValues(int64_t value, grovenova::ComparisonType comparison, int64_t threshold);

}  // namespace Tallow
