#pragma once

#include <vector>

class LocalizedRequirement;

namespace Tallow {

// Why a stage of a battle can't be started. The requirements belong to the game data.
struct StartStageErrors {
    std::vector<const LocalizedRequirement*> UnfulfilledRequirements;
};

}  // namespace Tallow
