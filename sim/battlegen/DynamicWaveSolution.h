#pragma once

#include <cstdint>
#include <vector>

#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/runtime/MtRandom.h"

namespace GroveNovaBattleGen {

// What the templates of a dynamic wave may come to in all.
struct WaveBudget {
    int32_t Difficulty = 0;
    int32_t DurationInMs = 0;
};

// The spawn templates that fill a dynamic wave, one after the other. The same one may come again.
struct DynamicWaveSolution {
    using Templates = std::vector<const DynamicWaveSpawnTemplateDefinition*>;

    // Builds several, ever more of them at random instead of by difficulty, and draws one of those that come
    // near enough to the difficulty of the budget.
    static DynamicWaveSolution Choose(const Templates& candidates, const WaveBudget& budget,
                                      const DynamicDifficultyConfig& config,
                                      TallowSimCoreLib::Game::MtRandom& random);

    int32_t TotalDifficulty = 0;
    int32_t TotalDurationInMs = 0;
    Templates SelectedTemplates;
};

}  // namespace GroveNovaBattleGen
