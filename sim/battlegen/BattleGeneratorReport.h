#pragma once

#include <cstdint>
#include <vector>

namespace GroveNovaBattleGen {

// Describes one dynamic wave: the target values that its definition asks for, and the output values that the
// generator achieved.
struct DynamicWaveGeneratorReport {
    int32_t StartTimeInMs = 0;
    int32_t TargetDurationInMs = 0;
    int32_t OutputDurationInMs = 0;
    int32_t TargetDifficulty = 0;
    int32_t OutputDifficulty = 0;
    std::vector<int32_t> TemplateIds;  // one for each generated wave, in the order of the waves

    bool operator==(const DynamicWaveGeneratorReport&) const = default;
};

struct BattleGeneratorReport {
    std::vector<DynamicWaveGeneratorReport> DynamicWaveReports;

    bool operator==(const BattleGeneratorReport&) const = default;
};

}  // namespace GroveNovaBattleGen
