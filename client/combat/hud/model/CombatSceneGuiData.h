#pragma once

#include <map>
#include <memory>
#include <string>

#include "client/combat/hud/model/LoadoutGuiData.h"
#include "client/combat/hud/model/ScoreGuiData.h"
#include "engine/math/Vector3.h"

namespace Tallow {

struct CombatDefinitionData;
struct TrickInfo;
class CombatScoreData;

struct SunGuiData {
    // Returns how much of the wait for the next sun from the sky is over, from 0 to 1.
    float CalculateSunProgress() const;

    int32_t CurrentTick = 0, SunCount = 0;
    int32_t SunGeneratorLastTick = 0, SunGeneratorNextTick = 0;
    bool IsSunUnlimited = false;
    // The world position of the sun that was last collected, or of the unit that last took sun away.
    Engine::Vector3 SunRemovedTargetLocation;
    uint32_t SunSpent = 0;
};

struct PlantFoodGuiData {
    static constexpr int32_t kMeterPerUse = 100;

    int32_t CalculatePlantFoodUsesAvailable() const { return PlantFoodMeterValue / kMeterPerUse; }

    int32_t PlantFoodMeterValue = 0;
    bool IsMeterUnlimited = false, IsPlantFoodUiHidden = false;
};

struct CombatStateGuiData {
    bool IsFirstEntry = false, IsWaveBreakActive = false, IsEstablishingShots = false, IsGameRunning = false;
    bool IsUnderPopup = false;  // true: paused for a popup with an offer, so the sign of the pause is hidden
    bool IsGamePaused = false, IsPausedForFtue = false, IsCelebrationMoment = false;
    bool IsUnlimitedResourcesMode = false, IsQuitGameUiHidden = false, IsTurboActive = false;
    bool HasSpawnedAntiStallingZopmbie = false, HasPlayerQuit = false;
    std::string WaveName;
    int32_t StageNumber = 0;  // 1 for the first stage
    int32_t ZombiesToBeSpawnedInWavesCount = 0;
    float CascadeMeterPercent = 0;
};

struct KillStreakGuiData {
    int32_t KillStreak = 0, KillStreakBonusPercent = 0;
    float KillStreakCooldownPercent = 0;
};

struct BossGuiData {
    void SetBossNameLocId(std::string locId);

    bool BossIsAlive = false, IsBossWave = false;
    float BossHealthPercent = 0;
    std::string BossNameLocId;
    int32_t BossMaxHealth = 0;
    UnitId BossUnitId;
};

// The waves' clock, CurrentWaveTimeInMs, stands still while the next wave waits for the player to weaken the
// earlier waves. BattleTick goes on then, because the units of waves that have started still come.
struct WaveGuiData {
    void SetWave(int32_t waveIndex);    // call this when the wave starts
    void BeginTick();                   // call this in each tick of the battle
    void SetCurrentTick(int32_t tick);  // call this when the waves' clock moves on
    float CalculateStageProgress(int32_t lastSpawnTimeMs) const;
    int32_t GetMsUntil(const TrickInfo& trick) const;  // 0 or less once the trick has come

    int32_t CurrentWaveTimeInMs = 0, CurrentWave = 0;
    int32_t DelayTicks = 0;  // for how long an ability still delays waves and coming units
    int32_t BattleTick = 0;  // stands still while DelayTicks is above 0
    std::map<int32_t, int32_t> StartTicks = {};  // the BattleTick in which each wave started
};

struct CombatEventGuiData {
    std::string HeaderTextLocKey, EventTextLocKey, SwitchAlias;
};

// Lets a cheat show the variants of the battle's messages in order, not at random.
struct BattleMessageGuiData {
    bool OrderedMessagingCheatActive = false;
    int32_t IntroIndex = 0, FinalWaveStageOneIndex = 0, FinalWaveStageTwoIndex = 0, LoseIndex = 0;
};

struct ShovelGuiData {
    bool ShovelEnabled = false, CooldownDisabled = false;
    float CooldownPercent = 0;
};

// Most of the values that the HUD of one battle shows.
class CombatSceneGuiData {
  public:
    CombatSceneGuiData() = default;
    CombatSceneGuiData(const CombatSceneGuiData&) = delete;

    Tallow::SunGuiData SunGuiData;
    Tallow::PlantFoodGuiData PlantFoodGuiData;
    Tallow::LoadoutGuiData LoadoutGuiData{SunGuiData};
    InstantUseLoadoutGuiData InstantUseGuiData;
    InstantDefenseLoadoutGuiData InstantDefensePlantGuiData;
    Tallow::CombatStateGuiData CombatStateGuiData;
    Tallow::ScoreGuiData ScoreGuiData;
    Tallow::KillStreakGuiData KillStreakGuiData;
    Tallow::BossGuiData BossGuiData;
    Tallow::WaveGuiData WaveGuiData;
    Tallow::CombatEventGuiData CombatEventGuiData;
    Tallow::BattleMessageGuiData BattleMessageGuiData;
    Tallow::ShovelGuiData ShovelGuiData;
};

namespace CombatSceneGuiDataFactory {
std::shared_ptr<CombatSceneGuiData> Create(const CombatDefinitionData& definitionData);
// Prepares the data for the next stage. Resets only the values that start anew in each stage, such as the
// sun.
void Reload(CombatSceneGuiData& data, const CombatDefinitionData& definitionData,
            const CombatScoreData& scoreData);
}  // namespace CombatSceneGuiDataFactory

}  // namespace Tallow
