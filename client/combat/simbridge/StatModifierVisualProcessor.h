#pragma once

#include <cstdint>

enum StatType : int;

namespace Tallow {

class UnitPuppet;

// Shows on a unit what modifiers have made of a stat. Most stats do not show.
namespace StatModifierVisualProcessor {

enum class Change { Added, Initialized, Removed };  // Initialized: the unit had it before it was shown

void Show(UnitPuppet& unit, StatType stat, Change change, int32_t baseValue, int32_t currentValue);

}  // namespace StatModifierVisualProcessor

}  // namespace Tallow
