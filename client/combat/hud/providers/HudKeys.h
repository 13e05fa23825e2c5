#pragma once

#include <span>

#include "client/ui/core/ActionParams.h"

namespace Tallow {

class CombatGuiModel;

// The changes in a battle that refresh HUD keys. Each stands for one event of CombatGuiModel.
enum HudChange : uint32_t {
    kSunChanged = 1 << 0,
    kPlantFoodChanged = 1 << 1,
    kMowersChanged = 1 << 2,
    kScoreChanged = 1 << 3,
    kKillStreakChanged = 1 << 4,
    kGameStateChanged = 1 << 5,
    kBossChanged = 1 << 6,
    kQuitButtonsChanged = 1 << 7,
    kCombatEventChanged = 1 << 8,
    kShovelChanged = 1 << 9,
    kCascadeChanged = 1 << 10,
    kTimePassed = 1 << 11,
};

// Describes a model of the HUD that only shows one value of the battle's data: the model's name, when it is
// refreshed, and how to get the value. The model has the type of that value.
struct HudKey {
    const char* name;
    uint32_t refreshedOn;
    ActionParam (*value)(const CombatGuiModel&);
};

std::span<const HudKey> HudKeys();

int32_t ShownSun(const CombatGuiModel& model);
bool IsPlantFoodHidden(const CombatGuiModel& model);

}  // namespace Tallow
