#pragma once

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <vector>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// By how many percent the level difference of two units raises or lowers what one does to the other.
class LevelDifferentialPercentProvider {
  public:
    // From a list whose first entry is for a difference of 1.
    template <class Percentages>
    void SetData(const Percentages& percentages) {
        _percents = {0};
        for (const auto& percentage : percentages)
            _percents.push_back(percentage.Percent());
    }

    // Larger differences count like the largest that has an entry.
    int32_t GetResistancePercent(int32_t levelDifference) const {
        const auto last = static_cast<int64_t>(_percents.size()) - 1;
        const int32_t percent = _percents[std::min(std::abs(int64_t{levelDifference}), last)];
        return levelDifference < 0 ? -percent : percent;
    }

  private:
    std::vector<int32_t> _percents = {0};  // by level difference
};

}  // namespace TallowSimCoreLib::Game
