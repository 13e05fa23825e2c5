/*
 * Combines a stat's current value with its strongest flat and percent modifiers, without changing
 * the stat.
 */
#include "sim/core/combat/StatCalculator.h"

#include <algorithm>

#include "sim/core/combat/StatExtensions.h"

namespace TallowSimCoreLib::Game {

namespace {

struct Extremes {
    // Both start at 0, so a side without modifiers adds nothing.
    int32_t Lowest = 0, Highest = 0;

    void Add(int32_t value) {
        Lowest = std::min(Lowest, value);
        Highest = std::max(Highest, value);
    }
    int32_t Sum() const { return Lowest + Highest; }
};

}  // namespace

int32_t StatCalculator::Calculate(const GameEntity& entity, StatType type) {
    const Stat* stat = StatExtensions::FindStat(entity, type);
    return stat != nullptr ? Calculate(*stat) : 0;
}

int32_t StatCalculator::Calculate(const Stat& stat) {
    Extremes flat, percent;
    for (const StatModifier& modifier : stat.Modifiers()) {
        if (modifier.ValueType() == FLAT_VALUE_TYPE) flat.Add(modifier.Value());
        if (modifier.ValueType() == PERCENT_VALUE_TYPE) percent.Add(modifier.Value());
    }
    // Base 100 with flat +20, +50 and -30 gives 120. Percent +10 and -60 gives -50, so the result
    // is 50 * 120 / 100 = 60. Dividing last keeps precision, and the fraction is dropped.
    return (100 + percent.Sum()) * (stat.CurrentValue() + flat.Sum()) / 100;
}

}  // namespace TallowSimCoreLib::Game
