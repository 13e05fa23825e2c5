#pragma once

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/providers/HudKeys.h"
#include "client/combat/hud/providers/HudModels.h"
#include "client/combat/hud/providers/LoadoutModels.h"
#include "client/combat/hud/providers/TooltipPlantModel.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

class GameSoundManager;
class ILocalizationManager;
class INamedValueService;
class MutableTimeProvider;
class SunAnimationModel;

// Publishes the battle's data to the HUD. A key that only copies a value is a row in HudKeys.cpp. This class
// adds the keys that need a model or a rule of their own.
class CombatSceneDataProvider final : public UIDataProvider {
    INJECTABLE();

  public:
    CombatSceneDataProvider();
    ~CombatSceneDataProvider() override;

    void Initialize() override;
    std::string GetFinalWaveMessageKey(int32_t stageNumber) const;

  private:
    using Treat = TooltipPlantModel::Treat;

    const CombatSceneGuiData& Data() const { return *_combatModel->CombatGuiData; }
    const CombatDefinitionData& GameData() const { return *_combatModel->CombatDef; }

    void AddCopies();
    void AddResourceModels();
    void AddLoadoutModels();
    void AddStageModels();
    void AddCascadeModels();
    void UpdateAllModels();
    void ListenToBattle();

    void RefreshCopies(HudChange change);
    template <HudChange Change>
    void Refresh() {
        RefreshCopies(Change);
    }

    void OnSunChanged();
    void OnSunGenerated();
    void OnSunCollected() { _sunCollected->AddSunRemovedData(Data().SunGuiData.SunRemovedTargetLocation); }
    void OnSunRemoved() { _sunRemoved->AddSunRemovedData(Data().SunGuiData.SunRemovedTargetLocation); }
    void OnSunGenerationEnding() { _sunGenerationEnding->SetValue(true); }
    void OnSunGenerationStopped();
    void OnPlantFoodChanged();
    void OnLoadoutChanged();
    void OnUnitBecamePlantable();
    void OnBoostsChanged();
    void OnScoreChanged();
    void OnGameStateChanged();
    void OnBossChanged();
    void OnBossMaxHealthSet() { _bossHealth->SetMaxHealth(Data().BossGuiData.BossMaxHealth); }
    void OnCombatEventChanged();
    void OnHugeWaveSpawned();
    void OnFinalWaveSpawned();
    void OnTurboChanged(float speed, bool isActive);
    void OnUnitSpawned(int32_t unitId) { _unitSpawned->SetValue(unitId); }
    void OnUIEvent(const std::string& key) { _uiEvent->SetFlag(key, true); }
    void OnUpdate(float deltaTime);

    void OnLoadoutItemSelected(int32_t loadoutIndex);
    void OnPlantOnBoardSelected(const CombatUnitSelectionData& selection);
    template <Treat With>
    void OnPlantHovered(const CombatUnitSelectionData& plant) {
        _tooltip->SetHoveredPlantValue(plant, With);
    }
    template <Treat With>
    void OnPlantTapped(const CombatUnitSelectionData& plant) {
        _tooltip->SetTappedPlantValue(plant, With);
    }
    void OnToolNote(const std::string& nameLocKey, const std::string& reasonLocKey, bool stays) {
        _tooltip->SetNote(nameLocKey, reasonLocKey, stays);
    }
    void OnStageCombatStarted() { _tooltip->UnsetValue(); }

    CombatGuiModel* _combatModel = nullptr;
    RoutineCreator* _routineCreator = nullptr;
    const INamedValueService* _namedValues = nullptr;
    GameSoundManager* _soundManager = nullptr;
    MutableTimeProvider* _timeProvider = nullptr;
    const ILocalizationManager* _localization = nullptr;

    std::vector<std::pair<const HudKey*, ModelRef<PrimitiveModel>>> _copies;
    ModelRef<SunAnimationModel> _sunAnimation;
    ModelRef<SunRemovedDataModel> _sunCollected, _sunRemoved;
    ModelRef<BoolModel> _sunGenerationActive, _sunGenerationEnding, _seedPacketSelected;
    ModelRef<IntModel> _plantFoodUses, _previousTotalScore, _totalScore, _unitSpawned;
    std::vector<ModelRef<PlantFoodModel>> _plantFood;
    std::vector<ModelRef<LoadoutUnitModel>> _packets;
    std::vector<ModelRef<InstantUsePlantModel>> _boosts;
    ModelRef<ListModelCollection> _starThresholds;
    ModelRef<CombatIntroSequenceDataModel> _introSequence;
    ModelRef<BoolFlagListModel> _uiEvent;
    ModelRef<StringModel> _bossName;
    ModelRef<BossHealthModel> _bossHealth;
    ModelRef<TooltipPlantModel> _tooltip;
    ModelRef<CombatEventModel> _combatEvent;
    ModelRef<CombatEventIndicatorModel> _anyTrickIndicator;
    std::map<std::string, ModelRef<CombatEventIndicatorModel>> _indicatorsByAlias;
    ModelRef<CombatWaveMessageQueueModel> _waveMessages;
};

}  // namespace Tallow
