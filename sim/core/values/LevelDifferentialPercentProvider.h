#pragma once

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <vector>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// Says by how many percent a difference in levels increases or reduces the effect of one unit on another.
class LevelDifferentialPercentProvider {
  public:
    // The first percentage is for a difference of one level, the second for two levels, and so on.
    template <class Percentages>
    void SetData(const Percentages& percentages) {
        _percents = {0};
        for (const auto& percentage : percentages)
            _percents.push_back(percentage.Percent());
    }

    // Returns the percentage for a difference in levels. If the difference is beyond the end of the list,
    // returns the last entry.
    int32_t GetResistancePercent(int32_t levelDifference) const {
        const auto last = static_cast<int64_t>(_percents.size()) - 1;
        const int32_t percent = _percents[std::min(std::abs(int64_t{levelDifference}), last)];
        return levelDifference < 0 ? -percent : percent;
    }

  private:
    std::vector<int32_t> _percents = {0};  // by level difference
};

}  // namespace TallowSimCoreLib::Game
