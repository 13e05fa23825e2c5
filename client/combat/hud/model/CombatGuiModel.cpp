#include "client/combat/hud/model/CombatGuiModel.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatRuntimeMetricsData.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "engine/math/Scalar.h"

namespace Tallow {

void CombatGuiModel::SetCombatRuntimeModel(CombatDefinitionData& definition,
                                           std::shared_ptr<CombatSceneGuiData> guiData,
                                           CombatRuntimeMetricsData& metrics,
                                           std::shared_ptr<const GenericVisualConfig> presentationConfig) {
    CombatDef = &definition;
    CombatGuiData = std::move(guiData);
    MetricsData = &metrics;
    PresentationConfig = std::move(presentationConfig);
}

void CombatGuiModel::SetBattleProperties(const StartCombatConfig& battleProperties) {
    CombatGuiData->CombatStateGuiData.IsQuitGameUiHidden = battleProperties.HideQuitButtons;
    CombatGuiData->ShovelGuiData.ShovelEnabled = battleProperties.GameInitState.Shovel().Config().Enabled();

    std::vector<ScoreBonusType> bonuses;
    for (int bonus : battleProperties.GameModeConfig.EnabledBonuses())
        bonuses.push_back(static_cast<ScoreBonusType>(bonus));
    CombatGuiData->ScoreGuiData.ScoreBonusGuiDataMap.SetIncludeScoreBonuses(bonuses);
    for (ScoreBonusType bonus : bonuses)
        AddScoreBonus(bonus, 0);
}

void CombatGuiModel::AddScoreBonus(ScoreBonusType type, int32_t score) {
    CombatGuiData->ScoreGuiData.ScoreBonusGuiDataMap.AddScoreBonusByType(
        type, PresentationConfig->GetScoreBonusLocString(type), score);
}

void CombatGuiModel::Clear() {
    CombatDef = nullptr;
    CombatGuiData = nullptr;
    MetricsData = nullptr;
    CombatInputGuiData = nullptr;
    PresentationConfig = nullptr;
    DamageTypePreviewData.Clear();
    SpawnedUnits.Clear();
}

bool CombatGuiModel::HandleBackButton() {
    if (!OnBackButtonPressed.HasListeners()) return false;
    OnBackButtonPressed();
    return true;
}

void CombatGuiModel::SetSunCount(int32_t sunCount) {
    OnSunCountChanged(sunCount);
    CombatGuiData->SunGuiData.SunCount = sunCount;
    OnSunDataChanged();
    CheckIfUnitBecamePlantable();
}

void CombatGuiModel::SetSunIsUnlimited(bool isActive) {
    CombatGuiData->SunGuiData.IsSunUnlimited = isActive;
    OnSunDataChanged();
    CheckIfUnitBecamePlantable();
}

void CombatGuiModel::SetSunGeneratorTicks(int32_t lastTick, int32_t nextTick) {
    CombatGuiData->SunGuiData.SunGeneratorLastTick = lastTick;
    CombatGuiData->SunGuiData.SunGeneratorNextTick = nextTick;
    OnSunDataChanged();
    OnSunGenerated();
}

void CombatGuiModel::SetSunCollectedSourceLocation(Engine::Vector3 position) {
    CombatGuiData->SunGuiData.SunRemovedTargetLocation = position;
    OnSunCollectedDataChanged();
}

void CombatGuiModel::SetSunRemovedTargetLocation(Engine::Vector3 position) {
    CombatGuiData->SunGuiData.SunRemovedTargetLocation = position;
    OnSunRemovedDataChanged();
}

void CombatGuiModel::AddSunSpent(uint32_t amount) { CombatGuiData->SunGuiData.SunSpent += amount; }

void CombatGuiModel::SetPlantFoodMeterValue(int32_t value) {
    CombatGuiData->PlantFoodGuiData.PlantFoodMeterValue = value;
    OnPlantFoodValueChanged();
}

void CombatGuiModel::SetPlantFoodMeterIsUnlimited(bool isActive) {
    CombatGuiData->PlantFoodGuiData.IsMeterUnlimited = isActive;
    OnPlantFoodValueChanged();
}

void CombatGuiModel::ToggleFtueHidePlantFood() {
    CombatGuiData->PlantFoodGuiData.IsPlantFoodUiHidden ^= true;
    OnPlantFoodValueChanged();
}

void CombatGuiModel::SetLoadoutCooldownPercent(int32_t loadoutIndex, float cooldownPercent) {
    CombatGuiData->LoadoutGuiData.SetCooldownPercent(loadoutIndex, cooldownPercent);
    OnPlantLoadoutChanged();
    CheckIfUnitBecamePlantable();
}

void CombatGuiModel::SetSupercharge(UnitId unitId, bool isActive) {
    CombatGuiData->LoadoutGuiData.SetSupercharge(unitId, isActive);
    OnPlantLoadoutChanged();
}

void CombatGuiModel::SetTacoCharge(UnitId unitId, bool isActive) {
    CombatGuiData->LoadoutGuiData.SetTacoCharge(unitId, isActive);
    OnPlantLoadoutChanged();
}

bool CombatGuiModel::IsSeedPacketPlantable(int32_t loadoutIndex) const {
    return CombatGuiData->LoadoutGuiData.IsPlantable(loadoutIndex);
}

void CombatGuiModel::SetSeedPacketSelected(int32_t loadoutIndex, bool isSelected) {
    CombatGuiData->LoadoutGuiData.SetSelected(loadoutIndex, isSelected);
    OnPlantLoadoutChanged();
}

void CombatGuiModel::SetAllSeedPacketsDeselected() {
    CombatGuiData->LoadoutGuiData.SetAllDeselected();
    OnPlantLoadoutChanged();
}

void CombatGuiModel::SetLoadoutCooldownsAreDisabled(bool isDisabled) {
    CombatGuiData->LoadoutGuiData.AreCooldownsDisabled = isDisabled;
    OnPlantLoadoutChanged();
    CheckIfUnitBecamePlantable();
}

void CombatGuiModel::CheckIfUnitBecamePlantable() {
    if (CombatGuiData->LoadoutGuiData.UpdateLoadoutsAndCheckIfAnUnitBecamePlantable())
        OnUnitBecamePlantable();
}

void CombatGuiModel::SetInstantUseCooldownPercent(int32_t unitId, float cooldownPercent) {
    CombatGuiData->InstantUseGuiData.SetCooldownPercent(unitId, cooldownPercent);
    OnInstantUseLoadoutChanged();
}

void CombatGuiModel::SetPremiumInstantUseCharges(int32_t unitId, int32_t charges) {
    CombatGuiData->InstantUseGuiData.SetPremiumCharges(unitId, charges);
    OnInstantUseLoadoutChanged();
}

void CombatGuiModel::SetFreeInstantUseCharges(int32_t unitId, int32_t charges) {
    CombatGuiData->InstantUseGuiData.SetFreeCharges(unitId, charges);
    OnInstantUseLoadoutChanged();
}

void CombatGuiModel::SetInstantUseChargesAreUnlimited(bool isActive) {
    CombatGuiData->InstantUseGuiData.AreChargesUnlimited = isActive;
    OnInstantUseLoadoutChanged();
}

void CombatGuiModel::SetInstantDefenseCharges(int32_t charges) {
    CombatGuiData->InstantDefensePlantGuiData.Charges = charges;
    OnInstantDefenseLoadoutChanged();
}

void CombatGuiModel::ActivatePlantFoodInputMode() {
    SetPlantHoveredOverForPlantFood(CombatUnitSelectionData::Default);
    CombatInputGuiData->PlantFoodInputViewData.IsModeActive = true;
    OnPlantFoodInputViewDataChanged();
}

void CombatGuiModel::SetPlantFoodInputDragPosition(Engine::Vector3 screenPosition) {
    CombatInputGuiData->PlantFoodInputViewData.IsDragging = true;
    CombatInputGuiData->PlantFoodInputViewData.DragPosition = screenPosition;
    OnPlantFoodInputViewDataChanged();
}

void CombatGuiModel::HidePlantFoodInputDrag() {
    CombatInputGuiData->PlantFoodInputViewData.IsDragging = false;
    OnPlantFoodInputViewDataChanged();
}

void CombatGuiModel::DeactivatePlantFoodInputMode() {
    CombatInputGuiData->PlantFoodInputViewData.IsModeActive = false;
    HidePlantFoodInputDrag();
}

void CombatGuiModel::ActivateMovePlantInputMode() {
    CombatInputGuiData->MovePlantInputViewData.IsMoveModeActive = true;
    OnStartedMovingPlant();
    OnMoveInputViewDataChanged();
}

void CombatGuiModel::DeactivateMovePlantInputMode() {
    CombatInputGuiData->MovePlantInputViewData.IsMoveModeActive = false;
    OnMoveInputViewDataChanged();
}

void CombatGuiModel::ActivateReclaimPlantInputMode() {
    CombatInputGuiData->ReclaimInputViewData.IsReclaimModeActive = true;
    OnReclaimInputViewDataChanged();
}

void CombatGuiModel::SetReclaimUnitHoverData(Engine::Vector3 plantScreenPosition, int32_t reclaimValue,
                                             int32_t reclaimRemainder) {
    CombatInputGuiData->ReclaimInputViewData.IsHoveringOverPlant = true;
    CombatInputGuiData->ReclaimInputViewData.ReclaimPreviewPlantPosition = plantScreenPosition;
    CombatInputGuiData->ReclaimInputViewData.ReclaimPreviewValue = reclaimValue;
    CombatInputGuiData->ReclaimInputViewData.ReclaimRemainderPercent = reclaimRemainder;
}

void CombatGuiModel::ClearReclaimUnitHoverData() {
    CombatInputGuiData->ReclaimInputViewData.IsHoveringOverPlant = false;
}

void CombatGuiModel::SetReclaimUnitDragPosition(Engine::Vector3 screenPosition) {
    CombatInputGuiData->ReclaimInputViewData.IsShowingReclaimDrag = true;
    CombatInputGuiData->ReclaimInputViewData.ReclaimDragPosition = screenPosition;
    OnReclaimInputViewDataChanged();
}

void CombatGuiModel::DeactivateReclaimPlantInputMode() {
    CombatInputGuiData->ReclaimInputViewData.IsShowingReclaimDrag = false;
    CombatInputGuiData->ReclaimInputViewData.IsHoveringOverPlant = false;
    CombatInputGuiData->ReclaimInputViewData.IsReclaimModeActive = false;
    OnReclaimInputViewDataChanged();
}

void CombatGuiModel::SetInstantUsePlantSelected(int32_t unitId) {
    CombatInputGuiData->InstantUsePlantInputGuiData = {true, unitId};
    OnInstantUseLoadoutInputViewDataChanged();
}

void CombatGuiModel::DeactivateInstantUsePlantInputMode() {
    CombatInputGuiData->InstantUsePlantInputGuiData = {false, UnitId::Invalid};
    OnInstantUseLoadoutInputViewDataChanged();
}

void CombatGuiModel::SetTurboSpeed(float speed, bool isActive) {
    CombatGuiData->CombatStateGuiData.IsTurboActive = isActive;
    OnTurboViewDataChanged(speed, isActive);
}

void CombatGuiModel::AddSpawnedUnit(Faction faction, int32_t unitId) {
    SpawnedUnits.AddUnit(faction, unitId);
    OnUnitSpawned(unitId);
}

void CombatGuiModel::SetIsPausedForFtue(bool value) {
    CombatGuiData->CombatStateGuiData.IsPausedForFtue = value;
    OnGameStateChanged();
}

void CombatGuiModel::SetIsPaused(bool value, bool isUnderPopup) {
    CombatGuiData->CombatStateGuiData.IsGamePaused = value;
    CombatGuiData->CombatStateGuiData.IsUnderPopup = isUnderPopup;
    OnGameStateChanged();
}

void CombatGuiModel::SetIsGameRunning(bool value) {
    CombatGuiData->CombatStateGuiData.IsGameRunning = value;
    OnGameStateChanged();
}

void CombatGuiModel::SetIsFirstEntry(bool value) {
    CombatGuiData->CombatStateGuiData.IsFirstEntry = value;
    OnGameStateChanged();
}

void CombatGuiModel::SetIsUnlimitedResourcesMode(bool value) {
    CombatGuiData->CombatStateGuiData.IsUnlimitedResourcesMode = value;
    OnGameStateChanged();
}

void CombatGuiModel::SetIsEstablishingShots(bool value) {
    CombatGuiData->CombatStateGuiData.IsEstablishingShots = value;
    OnGameStateChanged();
    (value ? OnEstablishingShotsStart : OnEstablishingShotsEnd)();
}

void CombatGuiModel::SetIsCelebrationMoment(bool value) {
    if (CombatGuiData->CombatStateGuiData.IsCelebrationMoment == value) return;
    CombatGuiData->CombatStateGuiData.IsCelebrationMoment = value;
    OnGameStateChanged();
    (value ? OnCelebrationMomentStart : OnCelebrationMomentEnd)();
}

void CombatGuiModel::SetIsWaveBreakActive(bool value) {
    CombatGuiData->CombatStateGuiData.IsWaveBreakActive = value;
    OnGameStateChanged();
    (value ? OnWaveBreakStart : OnWaveBreakEnd)();
}

void CombatGuiModel::ToggleIsWaveBreakActive() {
    SetIsWaveBreakActive(!CombatGuiData->CombatStateGuiData.IsWaveBreakActive);
}

void CombatGuiModel::ToggleFtueHideQuitButtons() {
    CombatGuiData->CombatStateGuiData.IsQuitGameUiHidden ^= true;
    OnHideQuitButtonsChanged();
}

void CombatGuiModel::SetStageData(int32_t stageIndex, const std::string& waveName) {
    CombatGuiData->CombatStateGuiData.WaveName = waveName;
    CombatGuiData->CombatStateGuiData.StageNumber = stageIndex + 1;
    CombatGuiData->CombatStateGuiData.HasSpawnedAntiStallingZopmbie = false;
}

void CombatGuiModel::SetCurrentWave(int32_t waveIndex) {
    CombatGuiData->WaveGuiData.SetWave(waveIndex);
    OnGameStateChanged();
}

void CombatGuiModel::SetAntiStallingZombieSpawned() {
    CombatGuiData->CombatStateGuiData.HasSpawnedAntiStallingZopmbie = true;
}

void CombatGuiModel::SetCascadeMeterPercent(float percent) {
    CombatGuiData->CombatStateGuiData.CascadeMeterPercent = percent;
    OnCascadeMeterPercentChanged();
}

void CombatGuiModel::SetShovelCooldownData(float percent, bool disabled) {
    CombatGuiData->ShovelGuiData.CooldownPercent = percent;
    SetShovelCooldownDisabled(disabled);
}

void CombatGuiModel::SetShovelCooldownDisabled(bool disabled) {
    CombatGuiData->ShovelGuiData.CooldownDisabled = disabled;
    OnShovelCooldownUpdated();
}

void CombatGuiModel::SetGameEnded(EndCombatCause cause) {
    CombatGuiData->CombatStateGuiData.HasPlayerQuit = cause == EndCombatCause::Quit;
    OnGameStateChanged();
    OnGameEnded(cause);
}

void CombatGuiModel::SetStageCombatStarted() {
    MetricsData->IncrementAttempts(CombatDef->BattleProperties->StageIndex());
    OnStageCombatStarted();
}

int32_t CombatGuiModel::GetAttemptsMade(int32_t stageIndex) const {
    if (!MetricsData || stageIndex < 0 || stageIndex >= std::ssize(MetricsData->Attempts)) return 0;
    return MetricsData->Attempts[stageIndex];
}

void CombatGuiModel::AddToRunningPlayTime(uint32_t seconds) { MetricsData->TotalPlayTime += seconds; }

void CombatGuiModel::AddToTimeSinceGameStart(uint32_t seconds) {
    MetricsData->TotalTimeSinceBattleStart += seconds;
}

void CombatGuiModel::SetBossNameLocId(const std::string& locId) {
    CombatGuiData->BossGuiData.SetBossNameLocId(locId);
}

void CombatGuiModel::SetBossMaxHealth(int32_t maxHealth) {
    CombatGuiData->BossGuiData.BossMaxHealth = maxHealth;
    OnBossMaxHealthSet();
}

void CombatGuiModel::SetBossHealthPercent(float healthPercent) {
    CombatGuiData->BossGuiData.BossHealthPercent = healthPercent;
    CombatGuiData->BossGuiData.BossIsAlive = !Engine::Approximately(healthPercent, 0);
    OnBossValuesChanged();
}

void CombatGuiModel::SetBossUnitId(int32_t unitId) { CombatGuiData->BossGuiData.BossUnitId = unitId; }

void CombatGuiModel::SetTotalScore(int32_t totalScore) {
    CombatGuiData->ScoreGuiData.TotalScore = totalScore;
    OnScoreValuesChanged();
}

void CombatGuiModel::AddToTotalScore(int32_t scoreDelta) {
    SetTotalScore(CombatGuiData->ScoreGuiData.TotalScore + scoreDelta);
}

void CombatGuiModel::SetScoreBonusGenerated(ScoreBonusType type, int32_t score) {
    AddScoreBonus(type, score);
    OnScoreBonusGenerated(type, score);
}

void CombatGuiModel::SetKillstreak(int32_t killStreakValue, int32_t bonusMultiplierPercent) {
    CombatGuiData->KillStreakGuiData.KillStreak = killStreakValue;
    CombatGuiData->KillStreakGuiData.KillStreakBonusPercent = bonusMultiplierPercent;
    OnKillStreakValuesChanged();
}

void CombatGuiModel::SetKillstreakCooldownPercent(float percent) {
    CombatGuiData->KillStreakGuiData.KillStreakCooldownPercent = percent;
    OnKillStreakValuesChanged();
}

void CombatGuiModel::SetCombatEvent(const std::string& headerTextLocKey, const std::string& eventTextLocKey,
                                    const std::string& switchAlias) {
    if (!CombatGuiData) return;  // avatars still raise events in the frame in which the battle is left
    CombatGuiData->CombatEventGuiData = {headerTextLocKey, eventTextLocKey, switchAlias};
    CombatEventChanged();
}

}  // namespace Tallow
