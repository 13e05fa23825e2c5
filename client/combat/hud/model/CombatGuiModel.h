#pragma once

#include <memory>
#include <string>

#include "client/combat/definition/EndCombatCause.h"
#include "client/combat/hud/model/CombatInputGuiData.h"
#include "client/combat/hud/model/CombatSceneGuiData.h"
#include "client/combat/hud/model/DamageTypePreviewGuiData.h"
#include "client/combat/hud/model/SpawnedUnitTracker.h"
#include "client/foundation/events/Event.h"
#include "sim/battlegen/BattleGeneratorReport.h"
#include "sim/battlegen/rating/DynamicDifficultyController.h"

namespace Tallow {

struct CombatRuntimeMetricsData;
struct GenericVisualConfig;
struct StartCombatConfig;

struct PlantFoodUsedArgs {
    Tallow::UnitId UnitId;
    bool ActivatedFromSuperCharged = false;
};

struct BattleEventArgs {
    std::string BattleId;
};

struct RealTimeCombatStartedEventArgs {
    std::string BattleId;
    GroveNovaBattleGen::BattleGeneratorReport BattleGenReport;
};

struct AfterBattleEndedEventArgs {
    GroveNova::DynamicDifficulty::AbilityRatingUpdateSummary AbilityRatingUpdateSummary;
};

// An event that can tell whether it has subscribers.
struct CountedEvent : Larkhill::Event<> {
    bool HasListeners() const { return Walk(*this).Next() != nullptr; }
};

// Connects the code that knows what happens in a battle with the code that shows it. Most methods write
// their values to CombatGuiData, and then raise their events, whether or not anything changed. CombatGuiData
// is null outside of a battle.
class CombatGuiModel final : public Larkhill::Object {
    template <class... Arguments>
    using Event = Larkhill::Event<Arguments...>;

  public:
    void SetCombatRuntimeModel(CombatDefinitionData& definition, std::shared_ptr<CombatSceneGuiData> guiData,
                               CombatRuntimeMetricsData& metrics,
                               std::shared_ptr<const GenericVisualConfig> presentationConfig);
    void SetCombatInputModel(std::shared_ptr<Tallow::CombatInputGuiData> inputData) {
        CombatInputGuiData = std::move(inputData);
    }
    void SetBattleProperties(const StartCombatConfig& battleProperties);
    void Clear();
    void Update(float deltaTime) { OnUpdate(deltaTime); }
    void RefreshPersistentDataProviders() { OnRefreshPersistentDataProviders(); }
    bool HandleBackButton();  // false if nothing handles the back key

    // Sun
    void SetSunCount(int32_t sunCount);
    void SetSunIsUnlimited(bool isActive);
    void SetSunGeneratorTicks(int32_t lastTick, int32_t nextTick);
    void SetSunCollectedSourceLocation(Engine::Vector3 position);
    void SetSunRemovedTargetLocation(Engine::Vector3 position);
    void SetSunGenerationIsEnding() { OnSunGenerationEnding(); }
    void SetSunGenerationIsStopped() { OnSunGenerationStopped(); }
    void SetSpentPlantFoodOnSunMeter() { OnSpentPlantFoodOnSunMeter(); }
    void SetSpentPromotionUseOnSunMeter() { OnSpentPromotionUseOnSunMeter(); }
    void AddSunSpent(uint32_t amount);

    // Plant food
    void SetPlantFoodMeterValue(int32_t value);
    void SetPlantFoodMeterIsUnlimited(bool isActive);
    void ToggleFtueHidePlantFood();
    void SetPlantFoodUsedOn(int32_t unitId, bool isSuperCharged) {
        OnPlantFoodUsed({unitId, isSuperCharged});
    }

    // Seed packets
    void SetLoadoutCooldownPercent(int32_t loadoutIndex, float cooldownPercent);
    void SetSupercharge(UnitId unitId, bool isActive);
    void SetTacoCharge(UnitId unitId, bool isActive);
    bool IsSeedPacketPlantable(int32_t loadoutIndex) const;
    void SetSeedPacketSelected(int32_t loadoutIndex, bool isSelected);
    void SetAllSeedPacketsDeselected();
    void SetLoadoutCooldownsAreDisabled(bool isDisabled);
    void SetLoadoutItemSelected(int32_t loadoutIndex) { OnLoadoutItemSelected(loadoutIndex); }
    void CheckIfUnitBecamePlantable();

    // Boosts and mowers
    void SetInstantUseCooldownPercent(int32_t unitId, float cooldownPercent);
    void SetPremiumInstantUseCharges(int32_t unitId, int32_t charges);
    void SetFreeInstantUseCharges(int32_t unitId, int32_t charges);
    void SetInstantUseChargesAreUnlimited(bool isActive);
    void SetInstantDefenseCharges(int32_t charges);

    // Input modes
    void ActivatePlantFoodInputMode();
    void SetPlantFoodInputDragPosition(Engine::Vector3 screenPosition);
    void HidePlantFoodInputDrag();
    void DeactivatePlantFoodInputMode();
    void ActivateMovePlantInputMode();
    void SetHasStartedMovingPlant() { OnStartedMovingPlant(); }
    void DeactivateMovePlantInputMode();
    void SetPlantMoved(int32_t unitId) { OnPlantMoved(unitId); }
    void ActivateReclaimPlantInputMode();
    void SetReclaimUnitHoverData(Engine::Vector3 plantScreenPosition, int32_t reclaimValue,
                                 int32_t reclaimRemainder);
    void ClearReclaimUnitHoverData();
    void SetReclaimUnitDragPosition(Engine::Vector3 screenPosition);
    void DeactivateReclaimPlantInputMode();
    void SetInstantUsePlantSelected(int32_t unitId);
    void DeactivateInstantUsePlantInputMode();
    void SetPlantOnBoardSelected(const CombatUnitSelectionData& data) { OnPlantOnBoardSelected(data); }
    void SetPlantHoveredOverForPlantFood(const CombatUnitSelectionData& data) {
        OnPlantHoveredOverForPlantFood(data);
    }
    void SetPlantTappedForPlantFood(const CombatUnitSelectionData& data) { OnPlantTappedForPlantFood(data); }
    void SetToolNote(const std::string& nameLocKey, const std::string& reasonLocKey, bool stays = false) {
        OnToolNote(nameLocKey, reasonLocKey, stays);
    }
    void SetPlantHoveredOverForPromotion(const CombatUnitSelectionData& data) {
        OnPlantHoveredOverForPromotion(data);
    }
    void SetPlantTappedForPromotion(const CombatUnitSelectionData& data) { OnPlantTappedForPromotion(data); }
    void SetTurboSpeed(float speed, bool isActive);

    // Units
    void SetPlantIsReclaimed(int32_t unitId) { OnReclaimedPlant(unitId); }
    void SetPlantIsPromoted(int32_t unitId) { OnPlantPromoted(unitId); }
    void SetPlantIsPromotedByPlayer(int32_t unitId) { OnPlantPromotedByPlayer(unitId); }
    void SetPlantIsPromotedByAbility(int32_t unitId) { OnPlantPromotedByAbility(unitId); }
    void SetPlantIsPromotedByTacoCharge(int32_t unitId) { OnPlantPromotedByTacoCharge(unitId); }
    void SetPlantIsDead(int32_t unitId) { OnPlantDied(unitId); }
    void SetPlantIsUsed(int32_t unitId) { OnPlantUsed(unitId); }
    void SetZombieSpawned(int32_t unitId) { OnZombieSpawned(unitId); }
    void SetZombieDied(int32_t unitId) { OnZombieDied(unitId); }
    void AddSpawnedUnit(Faction faction, int32_t unitId);

    // The state of the battle, its waves and its board
    void SetIsPausedForFtue(bool value);
    void SetIsPaused(bool value, bool isUnderPopup = false);
    void SetIsGameRunning(bool value);
    void SetIsFirstEntry(bool value);
    void SetIsUnlimitedResourcesMode(bool value);
    void SetIsEstablishingShots(bool value);
    void SetIsCelebrationMoment(bool value);
    void SetIsWaveBreakActive(bool value);
    void ToggleIsWaveBreakActive();
    void ToggleFtueHideQuitButtons();
    void SetStageData(int32_t stageIndex, const std::string& waveName);
    void SetCurrentWave(int32_t waveIndex);
    void SetHugeWaveSpawned() { OnHugeWaveSpawned(); }
    void SetFinalWaveSpawned() { OnFinalWaveSpawned(); }
    void SetAntiStallingWarningTimeReached() { OnAntiStallingWarningTimeReached(); }
    void SetZombiesNearHouse() { OnZombiesNearHouse(); }
    void SetZombiesNoLongerNearHouse() { OnZombiesNoLongerNearHouse(); }
    void SetAntiStallingZombieSpawned();
    void SetCascadeMeterPercent(float percent);
    void SetShovelCooldownData(float percent, bool disabled);
    void SetShovelCooldownDisabled(bool disabled);

    // The starts and ends of battles and stages
    void SetStageLoaded(const BattleEventArgs& args) { OnStageLoaded(args); }
    void SetBattleStarted(const BattleEventArgs& args) { OnBattleStarted(args); }
    void SetRealTimeCombatStarted(const RealTimeCombatStartedEventArgs& args) {
        OnRealTimeCombatStarted(args);
    }
    void SetStageCombatStarted();
    void SetGameEnded(EndCombatCause cause);
    void SetStageEnded() { OnStageEnded(); }
    void SetAfterBattleEnded(const AfterBattleEndedEventArgs& args) { OnAfterBattleEnded(args); }
    void SetSilentAbandonComplete() { OnSilentAbandonComplete(); }
    int32_t GetAttemptsMade(int32_t stageIndex) const;
    void AddToRunningPlayTime(uint32_t seconds);
    void AddToTimeSinceGameStart(uint32_t seconds);

    // The boss
    void SetBossNameLocId(const std::string& locId);
    void SetBossMaxHealth(int32_t maxHealth);
    void SetBossHealthPercent(float healthPercent);
    void SetBossUnitId(int32_t unitId);
    void SetBossIntroComplete() { OnBossIntroComplete(); }

    // Score
    void SetTotalScore(int32_t totalScore);
    void AddToTotalScore(int32_t scoreDelta);
    void SetScoreBonusGenerated(ScoreBonusType type, int32_t score);
    void SetKillstreak(int32_t killStreakValue, int32_t bonusMultiplierPercent);
    void SetKillstreakCooldownPercent(float percent);

    // Announcements
    void SetCombatEvent(const std::string& headerTextLocKey, const std::string& eventTextLocKey,
                        const std::string& switchAlias);
    void SetUIEventKey(const std::string& key) { OnUIEventChanged(key); }

    // Events about a unit pass its UnitId, not its InstanceId.
    Event<> OnSunDataChanged;
    Event<int32_t> OnSunCountChanged;  // the new count; CombatGuiData still has the old one
    Event<> OnSunGenerated;
    Event<> OnSunCollectedDataChanged;
    Event<> OnSunRemovedDataChanged;
    Event<> OnSunGenerationStopped;
    Event<> OnSunGenerationEnding;
    Event<> OnPlantFoodValueChanged;
    Event<> OnHideQuitButtonsChanged;
    Event<> OnPlantLoadoutChanged;
    Event<> OnPlantFoodInputViewDataChanged;
    Event<> OnMoveInputViewDataChanged;
    Event<> OnReclaimInputViewDataChanged;
    Event<float, bool> OnTurboViewDataChanged;  // the arguments are the speed, and whether turbo is on
    Event<> OnInstantUseLoadoutInputViewDataChanged;
    Event<int32_t> OnReclaimedPlant;
    Event<const PlantFoodUsedArgs&> OnPlantFoodUsed;
    Event<int32_t> OnPlantPromoted;
    Event<int32_t> OnPlantPromotedByPlayer;
    Event<int32_t> OnPlantPromotedByAbility;
    Event<int32_t> OnPlantPromotedByTacoCharge;
    Event<int32_t> OnPlantDied;
    Event<int32_t> OnPlantUsed;
    Event<int32_t> OnZombieSpawned;
    Event<int32_t> OnZombieDied;
    Event<> OnInstantUseLoadoutChanged;
    Event<> OnInstantDefenseLoadoutChanged;
    Event<> OnGameStateChanged;
    Event<> OnEstablishingShotsStart;
    Event<> OnEstablishingShotsEnd;
    Event<> OnCelebrationMomentStart;
    Event<> OnCelebrationMomentEnd;
    Event<> OnWaveBreakStart;
    Event<> OnWaveBreakEnd;
    Event<const BattleEventArgs&> OnBattleStarted;
    Event<const BattleEventArgs&> OnStageLoaded;
    Event<const RealTimeCombatStartedEventArgs&> OnRealTimeCombatStarted;
    Event<> OnStageCombatStarted;
    Event<EndCombatCause> OnGameEnded;
    Event<> OnStageEnded;  // the game never raises it
    Event<const AfterBattleEndedEventArgs&> OnAfterBattleEnded;
    Event<const CombatUnitSelectionData&> OnPlantOnBoardSelected;
    Event<> OnBossMaxHealthSet;
    Event<> OnBossValuesChanged;
    Event<> OnBossIntroComplete;
    Event<> OnScoreValuesChanged;
    Event<ScoreBonusType, int32_t> OnScoreBonusGenerated;
    Event<> OnKillStreakValuesChanged;
    Event<> OnUnitBecamePlantable;
    Event<int32_t> OnLoadoutItemSelected;  // the argument is the loadout index
    Event<const CombatUnitSelectionData&> OnPlantHoveredOverForPlantFood;
    Event<const CombatUnitSelectionData&> OnPlantTappedForPlantFood;
    // Arguments: the key of the tool's or the unit's name; the key of the note, which says why an action
    // failed or what to do next; whether the note stays until the input mode ends.
    Event<const std::string&, const std::string&, bool> OnToolNote;
    Event<const CombatUnitSelectionData&> OnPlantHoveredOverForPromotion;
    Event<> OnStartedMovingPlant;
    Event<int32_t> OnPlantMoved;
    Event<const CombatUnitSelectionData&> OnPlantTappedForPromotion;
    CountedEvent OnBackButtonPressed;
    Event<> CombatEventChanged;
    Event<float> OnUpdate;  // the argument is the frame's length in seconds
    Event<> OnHugeWaveSpawned;
    Event<> OnFinalWaveSpawned;
    Event<> OnShovelCooldownUpdated;
    Event<> OnZombiesNearHouse;
    Event<> OnZombiesNoLongerNearHouse;
    Event<> OnSpentPlantFoodOnSunMeter;
    Event<> OnSpentPromotionUseOnSunMeter;
    Event<> OnAntiStallingWarningTimeReached;
    Event<> OnSilentAbandonComplete;
    Event<> OnRefreshPersistentDataProviders;
    Event<> OnCascadeMeterPercentChanged;
    Event<int32_t> OnUnitSpawned;
    Event<const std::string&> OnUIEventChanged;

    // These five are null outside of a battle.
    CombatDefinitionData* CombatDef = nullptr;
    std::shared_ptr<CombatSceneGuiData> CombatGuiData;
    CombatRuntimeMetricsData* MetricsData = nullptr;
    std::shared_ptr<Tallow::CombatInputGuiData> CombatInputGuiData;
    std::shared_ptr<const GenericVisualConfig> PresentationConfig;

    DamageTypePreviewGuiData DamageTypePreviewData;
    SpawnedUnitTracker SpawnedUnits;

  private:
    void AddScoreBonus(ScoreBonusType type, int32_t score);
};

}  // namespace Tallow
