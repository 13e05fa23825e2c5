#pragma once

#include <vector>

class LocalizedRequirement;

namespace Tallow {

// The reasons why a stage of a battle can't be started. The game data owns the requirements.
struct StartStageErrors {
    std::vector<const LocalizedRequirement*> UnfulfilledRequirements;
};

}  // namespace Tallow
