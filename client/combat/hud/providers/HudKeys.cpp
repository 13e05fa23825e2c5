#include "client/combat/hud/providers/HudKeys.h"

#include <cmath>

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"

namespace Tallow {

namespace {

const CombatStateGuiData& State(const CombatGuiModel& model) {
    return model.CombatGuiData->CombatStateGuiData;
}
const KillStreakGuiData& Streak(const CombatGuiModel& model) {
    return model.CombatGuiData->KillStreakGuiData;
}
const ShovelGuiData& Shovel(const CombatGuiModel& model) { return model.CombatGuiData->ShovelGuiData; }

bool ShouldShowHud(const CombatStateGuiData& state) {
    if (state.IsEstablishingShots || state.IsCelebrationMoment) return false;
    return state.IsFirstEntry || state.IsGamePaused || state.IsGameRunning || state.IsPausedForFtue ||
           state.IsWaveBreakActive;
}

int32_t MaxPossibleScore(const CombatGuiModel& model) {
    const ScoreGuiData& score = model.CombatGuiData->ScoreGuiData;
    return static_cast<int32_t>(
        std::floor(score.StarData.GetMaxPercentage() * score.CombinedNominalTotalScore));
}

float StageProgress(const CombatGuiModel& model) {
    return model.CombatGuiData->WaveGuiData.CalculateStageProgress(
        model.CombatDef->WaveData.LastSpawnTimeInBattleMs);
}

#define VALUE(expression) [](const CombatGuiModel& m) -> ActionParam { return expression; }
// clang-format off
constexpr HudKey kHudKeys[] = {
    {"SunCount", kSunChanged, VALUE(ShownSun(m))},
    {"SunGeneratorProgress", kSunChanged | kTimePassed, VALUE(m.CombatGuiData->SunGuiData.CalculateSunProgress())},
    {"HidePlantFoodUi", kPlantFoodChanged | kGameStateChanged, VALUE(IsPlantFoodHidden(m))},
    {"LawnMowerUsesRemaining", kMowersChanged, VALUE(m.CombatGuiData->InstantDefensePlantGuiData.GetCharges())},
    {"MaxPossibleScore", kScoreChanged, VALUE(MaxPossibleScore(m))},
    {"KillStreakCount", kKillStreakChanged, VALUE(Streak(m).KillStreak)},
    {"KillStreakIsActive", kKillStreakChanged, VALUE(Streak(m).KillStreakBonusPercent > 0)},
    {"KillStreakMultiplierBonus", kKillStreakChanged, VALUE(Streak(m).KillStreakBonusPercent)},
    {"KillStreakCooldown", kKillStreakChanged, VALUE(Streak(m).KillStreakCooldownPercent)},
    {"LevelName", kGameStateChanged, VALUE(State(m).WaveName)},
    {"CurrentWave", kGameStateChanged, VALUE(m.CombatGuiData->WaveGuiData.CurrentWave + 1)},
    {"TotalWaves", kGameStateChanged, VALUE(m.CombatDef->WaveData.NumberOfStandardWaves)},
    {"ShouldShowHud", kGameStateChanged, VALUE(ShouldShowHud(State(m)))},
    {"EstablishingShots", kGameStateChanged, VALUE(State(m).IsEstablishingShots)},
    {"FirstEntry", kGameStateChanged, VALUE(State(m).IsFirstEntry)},
    {"WaveBreakActive", kGameStateChanged, VALUE(State(m).IsWaveBreakActive || State(m).IsUnlimitedResourcesMode)},
    {"GameIsRunning", kGameStateChanged, VALUE(State(m).IsGameRunning)},
    {"GameIsPaused", kGameStateChanged, VALUE(State(m).IsGamePaused)},
    {"PauseSignShows", kGameStateChanged, VALUE(State(m).IsGamePaused && !State(m).IsUnderPopup)},
    {"GameIsPausedForFtue", kGameStateChanged, VALUE(State(m).IsPausedForFtue)},
    {"PauseIsLocked", kGameStateChanged, VALUE(State(m).IsPausedForFtue || State(m).IsFirstEntry)},
    {"CelebrationMoment", kGameStateChanged, VALUE(State(m).IsCelebrationMoment)},
    {"HasPlayerQuit", kGameStateChanged, VALUE(State(m).HasPlayerQuit)},
    {"StageNumber", kGameStateChanged, VALUE(State(m).StageNumber)},
    {"StageProgress", kTimePassed, VALUE(StageProgress(m))},
    {"ShouldShowUnitDetailsInfoButton", kGameStateChanged, VALUE((State(m).IsGamePaused && !State(m).IsUnderPopup) || State(m).IsWaveBreakActive)},
    {"BlockVisualAlias", kGameStateChanged, VALUE(m.CombatDef->BattleProperties->BoardAssetInfo.BlockVisualAlias)},
    {"HasWaterSurge", 0, VALUE(m.CombatDef->WaveData.HasWaterSurge)},
    {"BossIsAlive", kBossChanged, VALUE(m.CombatGuiData->BossGuiData.BossIsAlive)},
    {"HideQuitButtons", kQuitButtonsChanged, VALUE(State(m).IsQuitGameUiHidden)},
    {"CombatEventSwitch", kCombatEventChanged, VALUE(m.CombatGuiData->CombatEventGuiData.SwitchAlias)},
    {"HideShovel", kShovelChanged | kGameStateChanged, VALUE(State(m).IsWaveBreakActive || !Shovel(m).ShovelEnabled)},
    {"ShovelEnabled", kShovelChanged | kGameStateChanged, VALUE(Shovel(m).ShovelEnabled)},
    {"ShovelCooldownPercent", kShovelChanged | kGameStateChanged, VALUE(Shovel(m).CooldownPercent)},
    {"ShovelCooldownDisabled", kShovelChanged | kGameStateChanged, VALUE(Shovel(m).CooldownDisabled)},
    {"CascadeMeterPercent", kCascadeChanged, VALUE(State(m).CascadeMeterPercent)},
};
// clang-format on
#undef VALUE

}  // namespace

std::span<const HudKey> HudKeys() { return kHudKeys; }

int32_t ShownSun(const CombatGuiModel& model) {
    const SunGuiData& sun = model.CombatGuiData->SunGuiData;
    return sun.IsSunUnlimited ? 999 : sun.SunCount;
}

bool IsPlantFoodHidden(const CombatGuiModel& model) {
    return State(model).IsWaveBreakActive || model.CombatGuiData->PlantFoodGuiData.IsPlantFoodUiHidden;
}

}  // namespace Tallow
