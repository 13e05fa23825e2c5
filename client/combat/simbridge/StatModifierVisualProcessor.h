#pragma once

#include <cstdint>

enum StatType : int;

namespace Tallow {

class UnitPuppet;

// Shows on a unit how modifiers have changed a stat. For most stats, nothing is shown.
namespace StatModifierVisualProcessor {

// What has happened to a modifier. Initialized: the unit already had the modifier when the unit appeared.
enum class Change { Added, Initialized, Removed };

void Show(UnitPuppet& unit, StatType stat, Change change, int32_t baseValue, int32_t currentValue);

}  // namespace StatModifierVisualProcessor

}  // namespace Tallow
