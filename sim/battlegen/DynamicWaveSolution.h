#pragma once

#include <cstdint>
#include <vector>

#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/runtime/MtRandom.h"

namespace GroveNovaBattleGen {

// The difficulty and the time that the templates of one dynamic wave may use up together.
struct WaveBudget {
    int32_t Difficulty = 0;
    int32_t DurationInMs = 0;
};

// The spawn templates that fill a dynamic wave, one after the other. A template can appear several times.
struct DynamicWaveSolution {
    using Templates = std::vector<const DynamicWaveSpawnTemplateDefinition*>;

    // Builds several solutions, and returns a random one among those that come close enough to the difficulty
    // of the budget. If none does, returns the most difficult one. The first solution always picks the most
    // difficult template that fits. The second picks its first template at random, the third its first two,
    // and so on.
    static DynamicWaveSolution Choose(const Templates& candidates, const WaveBudget& budget,
                                      const DynamicDifficultyConfig& config,
                                      TallowSimCoreLib::Game::MtRandom& random);

    int32_t TotalDifficulty = 0;
    int32_t TotalDurationInMs = 0;
    Templates SelectedTemplates;
};

}  // namespace GroveNovaBattleGen
