#include "sim/battlegen/DynamicWaveSolution.h"

#include <algorithm>

#include "sim/core/runtime/ListSorter.h"

namespace GroveNovaBattleGen {

using namespace TallowSimCoreLib::Game;

namespace {

using SpawnTemplate = DynamicWaveSpawnTemplateDefinition;

// The maximum number of templates in one wave. Without this limit, a template with a duration of 0 and a
// small difficulty could be added billions of times to a wave whose target difficulty is huge.
constexpr int32_t kMostTemplates = 500;

int SortByHighestDifficulty(const SpawnTemplate* x, const SpawnTemplate* y) {
    return (y->DifficultyValue() > x->DifficultyValue()) - (y->DifficultyValue() < x->DifficultyValue());
}

void LeaveOutWhatExceeds(const WaveBudget& budget, DynamicWaveSolution::Templates& templates) {
    std::erase_if(templates, [&](const SpawnTemplate* candidate) {
        return candidate->DifficultyValue() > budget.Difficulty ||
               candidate->DurationInMs() > budget.DurationInMs;
    });
}

// Inserts the template before a random one of the selected templates, so the last template stays the last.
void AddTemplate(DynamicWaveSolution& solution, const SpawnTemplate& added, MtRandom& random) {
    auto& selected = solution.SelectedTemplates;
    selected.insert(selected.begin() + random.Next(0, static_cast<int32_t>(selected.size())), &added);
    solution.TotalDifficulty += added.DifficultyValue();
    solution.TotalDurationInMs += added.DurationInMs();
}

DynamicWaveSolution GenerateSolution(DynamicWaveSolution::Templates templates, WaveBudget budget,
                                     int32_t numRandomPicks, MtRandom& random) {
    DynamicWaveSolution solution;
    LeaveOutWhatExceeds(budget, templates);
    for (int32_t pick = 0; !templates.empty() && pick < kMostTemplates; ++pick) {
        int32_t index = 0;
        if (pick < numRandomPicks)
            index = random.Next(0, static_cast<int32_t>(templates.size()));
        else
            // Sorts again before every pick, because each sort also changes the order of templates with equal
            // difficulty. Without this, the same seed would give other waves.
            ListSorter::Sort(templates, SortByHighestDifficulty);

        const SpawnTemplate& picked = *templates[index];
        AddTemplate(solution, picked, random);
        budget.Difficulty -= picked.DifficultyValue();
        budget.DurationInMs -= picked.DurationInMs();
        LeaveOutWhatExceeds(budget, templates);
    }
    return solution;
}

// Returns the most difficult solution. If several are equally difficult, returns the first solution of the
// list if it is one of them, and otherwise the last of them.
const DynamicWaveSolution& FindMostDifficult(const std::vector<DynamicWaveSolution>& solutions) {
    const DynamicWaveSolution* best = &solutions.front();
    for (size_t i = solutions.size(); i-- > 0;)
        if (solutions[i].TotalDifficulty > best->TotalDifficulty) best = &solutions[i];
    return *best;
}

}  // namespace

DynamicWaveSolution DynamicWaveSolution::Choose(const Templates& candidates, const WaveBudget& budget,
                                                const DynamicDifficultyConfig& config, MtRandom& random) {
    int32_t attempts = 5;
    float goodShare = 0;
    if (config.HasDynamicWaveConfig()) {
        attempts = std::max(1, config.DynamicWaveConfig().NumberOfSolutionsAttempts());
        goodShare =
            static_cast<float>(config.DynamicWaveConfig().GoodDynamicWaveSolutionThresholdPercent()) / 100.0f;
    }
    std::vector<DynamicWaveSolution> solutions;
    for (int32_t i = 0; i < attempts; ++i)
        solutions.push_back(GenerateSolution(candidates, budget, i, random));

    // Calculates in single precision, because double precision could move the threshold, and so change the
    // generated waves.
    const float goodDifficulty = goodShare * static_cast<float>(budget.Difficulty);
    std::vector<const DynamicWaveSolution*> good;
    for (const DynamicWaveSolution& solution : solutions)
        if (static_cast<float>(solution.TotalDifficulty) >= goodDifficulty) good.push_back(&solution);
    if (good.empty()) return FindMostDifficult(solutions);
    return *good[random.Next(0, static_cast<int32_t>(good.size()))];
}

}  // namespace GroveNovaBattleGen
