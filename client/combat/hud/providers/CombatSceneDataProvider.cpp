#include "client/combat/hud/providers/CombatSceneDataProvider.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/providers/CombatBattleMessagesUtil.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/sunflower/SunAnimationModel.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/units/info/IUnitInfo.h"
#include "client/meta/units/showcase/UnitAnimationModel.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/models/ProxyModel.h"
#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(CombatSceneDataProvider, UIDataProviderBase);
INJECT_FIELDS(CombatSceneDataProvider, UIDataProvider, _combatModel, _routineCreator, _namedValues,
              _soundManager, _timeProvider, _localization)

CombatSceneDataProvider::CombatSceneDataProvider() = default;
CombatSceneDataProvider::~CombatSceneDataProvider() = default;

void CombatSceneDataProvider::Initialize() {
    AddCopies();
    AddResourceModels();
    AddLoadoutModels();
    AddStageModels();
    AddCascadeModels();
    UpdateAllModels();
    ListenToBattle();
}

void CombatSceneDataProvider::AddCopies() {
    for (const HudKey& key : HudKeys()) {
        const ActionParam value = key.value(*_combatModel);
        ModelRef<PrimitiveModel> model;
        if (std::holds_alternative<bool>(value))
            model = BoolModel::Create(key.name);
        else if (std::holds_alternative<int32_t>(value))
            model = IntModel::Create(key.name);
        else if (std::holds_alternative<float>(value))
            model = FloatModel::Create(key.name);
        else
            model = StringModel::Create(key.name);
        model->Set(value);
        _copies.emplace_back(&key, AddModel(model));
    }
}

void CombatSceneDataProvider::AddResourceModels() {
    const auto& resources = GameData().GameDefinition->Resources();
    _sunAnimation = AddModel(NewModel<SunAnimationModel>("SunAnimation", resources.SunGenerationRateInMs()));
    _sunCollected = AddModel(NewModel<SunRemovedDataModel>("SunCollected"));
    _sunRemoved = AddModel(NewModel<SunRemovedDataModel>("SunRemoved"));
    _sunGenerationActive = AddModel(BoolModel::Create("SunGenerationActive", true));
    _sunGenerationEnding = AddModel(BoolModel::Create("SunGenerationEnding"));

    _plantFoodUses = AddModel(IntModel::Create("PlantFoodUses"));
    auto pips = AddModel(ListModelCollection::Create("PlantFood"));
    while (pips->Count() < static_cast<int>(resources.PlantFoodUsesMax()))
        _plantFood.push_back(pips->Add(NewModel<PlantFoodModel>()));

    _previousTotalScore = AddModel(IntModel::Create("PreviousTotalScore"));
    _totalScore = AddModel(IntModel::Create("TotalScore"));
    _starThresholds = AddModel(ListModelCollection::Create("StarThresholds"));
}

void CombatSceneDataProvider::AddLoadoutModels() {
    const auto& team = GameData().BattleProperties->Loadout();
    auto slots = AddModel(
        ListModelCollection::CreateProxyList("Loadout", _namedValues->IntValue(NamedInts::MaxTeamSize)));
    for (int index = 0; index < std::min(slots->Count(), team.size()); ++index) {
        // This provider must own the packet's model, because the proxies in `slots` only refer to their
        // models.
        _packets.push_back(
            AddModel(NewModel<LoadoutUnitModel>(GameData().GetUnit(team[index].UnitId()), index)));
        static_cast<ProxyModel*>(slots->Item(index))->SetReferencedModel(_packets.back());
    }
    _seedPacketSelected = AddModel(BoolModel::Create("SeedPacketSelected"));

    auto boosts = AddModel(ListModelCollection::Create("InstantUseLoadout"));
    for (const LoadoutPlantData& boost : GameData().InitState().InstantUseLoadoutData().Plants())
        _boosts.push_back(boosts->Add(
            NewModel<InstantUsePlantModel>(boost.UnitId(), GameData().GetUnit(boost.UnitId()).Alias())));

    _tooltip = AddModel(NewModel<TooltipPlantModel>(
        "TooltipPlant", _combatModel->PresentationConfig->TappedTooltipTimeInSeconds, *_routineCreator));
}

void CombatSceneDataProvider::AddStageModels() {
    const WaveStaticDataProvider& waves = GameData().WaveData;
    AddModel(EnumModel<BattleType>::Create("BattleType", GameData().BattleProperties->BattleType()));
    _introSequence = AddModel(NewModel<CombatIntroSequenceDataModel>("CombatIntroSequence"));
    _unitSpawned = AddModel(IntModel::Create("UnitSpawned"));
    _uiEvent = AddModel(NewModel<BoolFlagListModel>("UIEvent", false));
    auto markers = AddModel(ListModelCollection::Create("StageProgressMarkers"));
    for (int32_t spawnTime : waves.HugeWaveSpawnTimesMs)
        markers->Add(NewModel<StageProgressMarkerModel>(spawnTime, waves.LastSpawnTimeInBattleMs));

    const GenericVisualConfig& config = *_combatModel->PresentationConfig;
    _bossName = AddModel(StringModel::Create("BossName", "", true));
    _bossHealth = AddModel(NewModel<BossHealthModel>(
        "BossHealth",
        config.GetHashMarkValueForPlayerLevel(GameData().InitState().BattleData().CurrentTownLevel()),
        config.MajorHashMarkInterval, config.MaxBossHashMarks));

    _combatEvent = AddModel(NewModel<CombatEventModel>("CombatEvent"));
    _anyTrickIndicator = AddModel(NewModel<CombatEventIndicatorModel>("EventIndicator_All"));
    for (const TrickInfo& trick : waves.SortedTrickSpawns) {
        auto& indicator = _indicatorsByAlias[trick.Alias];
        if (!indicator)
            indicator = AddModel(NewModel<CombatEventIndicatorModel>("EventIndicator_" + trick.Alias));
    }
    _waveMessages = AddModel(NewModel<CombatWaveMessageQueueModel>("CombatWaveMessages"));
}

void CombatSceneDataProvider::AddCascadeModels() {
    const GameSimDefinition& game = *GameData().GameDefinition;
    const int32_t cascadeId = GameData().InitState().CascadeMeterData().CascadeUnitId();
    const UnitDefinition* unit = nullptr;
    const auto cascade =
        std::ranges::find_if(game.CascadeUnits(), [&](auto& config) { return config.Id() == cascadeId; });
    if (cascade != game.CascadeUnits().end() && cascade->HasUnitToSpawn()) {
        const auto found =
            std::ranges::find(game.Units(), cascade->UnitToSpawn().UnitDefinitionId(), &UnitDefinition::Id);
        if (found != game.Units().end()) unit = &*found;
    }
    AddModel(IntModel::Create("CascadeMeterUnitId", unit ? unit->Id() : 0));
    AddModel(StringModel::Create("CascadeMeterUnitPrefab", unit ? unit->PrefabName() : ""));
    AddModel(NewModel<UnitAnimationModel>("CascadeMeterUnitAnimation", UnitAnimationType::Idle));
}

void CombatSceneDataProvider::UpdateAllModels() {
    OnSunChanged();
    OnLoadoutChanged();
    OnGameStateChanged();
    OnScoreChanged();
    OnBossChanged();
    OnBossMaxHealthSet();
    OnBoostsChanged();
    OnUpdate(0);
}

void CombatSceneDataProvider::ListenToBattle() {
    using Self = CombatSceneDataProvider;
    CombatGuiModel& battle = *_combatModel;
    Subscribe<&Self::OnSunChanged>(battle.OnSunDataChanged, this);
    Subscribe<&Self::OnSunGenerated>(battle.OnSunGenerated, this);
    Subscribe<&Self::OnSunCollected>(battle.OnSunCollectedDataChanged, this);
    Subscribe<&Self::OnSunRemoved>(battle.OnSunRemovedDataChanged, this);
    Subscribe<&Self::OnSunGenerationStopped>(battle.OnSunGenerationStopped, this);
    Subscribe<&Self::OnSunGenerationEnding>(battle.OnSunGenerationEnding, this);
    Subscribe<&Self::OnPlantFoodChanged>(battle.OnPlantFoodValueChanged, this);
    Subscribe<&Self::OnLoadoutChanged>(battle.OnPlantLoadoutChanged, this);
    Subscribe<&Self::OnUnitBecamePlantable>(battle.OnUnitBecamePlantable, this);
    Subscribe<&Self::OnBoostsChanged>(battle.OnInstantUseLoadoutChanged, this);
    Subscribe<&Self::OnBoostsChanged>(battle.OnInstantUseLoadoutInputViewDataChanged, this);
    Subscribe<&Self::OnGameStateChanged>(battle.OnGameStateChanged, this);
    Subscribe<&Self::OnBossChanged>(battle.OnBossValuesChanged, this);
    Subscribe<&Self::OnBossMaxHealthSet>(battle.OnBossMaxHealthSet, this);
    Subscribe<&Self::OnScoreChanged>(battle.OnScoreValuesChanged, this);
    Subscribe<&Self::OnCombatEventChanged>(battle.CombatEventChanged, this);
    Subscribe<&Self::OnTurboChanged>(battle.OnTurboViewDataChanged, this);
    Subscribe<&Self::OnHugeWaveSpawned>(battle.OnHugeWaveSpawned, this);
    Subscribe<&Self::OnFinalWaveSpawned>(battle.OnFinalWaveSpawned, this);
    Subscribe<&Self::OnUnitSpawned>(battle.OnUnitSpawned, this);
    Subscribe<&Self::OnUIEvent>(battle.OnUIEventChanged, this);
    Subscribe<&Self::OnUpdate>(battle.OnUpdate, this);

    Subscribe<&Self::Refresh<kQuitButtonsChanged>>(battle.OnHideQuitButtonsChanged, this);
    Subscribe<&Self::Refresh<kMowersChanged>>(battle.OnInstantDefenseLoadoutChanged, this);
    Subscribe<&Self::Refresh<kKillStreakChanged>>(battle.OnKillStreakValuesChanged, this);
    Subscribe<&Self::Refresh<kShovelChanged>>(battle.OnShovelCooldownUpdated, this);
    Subscribe<&Self::Refresh<kCascadeChanged>>(battle.OnCascadeMeterPercentChanged, this);

    Subscribe<&Self::OnLoadoutItemSelected>(battle.OnLoadoutItemSelected, this);
    Subscribe<&Self::OnPlantOnBoardSelected>(battle.OnPlantOnBoardSelected, this);
    Subscribe<&Self::OnPlantHovered<Treat::PlantFood>>(battle.OnPlantHoveredOverForPlantFood, this);
    Subscribe<&Self::OnPlantTapped<Treat::PlantFood>>(battle.OnPlantTappedForPlantFood, this);
    Subscribe<&Self::OnToolNote>(battle.OnToolNote, this);
    Subscribe<&Self::OnPlantHovered<Treat::Promotion>>(battle.OnPlantHoveredOverForPromotion, this);
    Subscribe<&Self::OnPlantTapped<Treat::Promotion>>(battle.OnPlantTappedForPromotion, this);
    Subscribe<&Self::OnStageCombatStarted>(battle.OnStageCombatStarted, this);
}

void CombatSceneDataProvider::RefreshCopies(HudChange change) {
    for (auto& [key, model] : _copies)
        if (key->refreshedOn & change) model->Set(key->value(*_combatModel));
}

void CombatSceneDataProvider::OnSunChanged() {
    RefreshCopies(kSunChanged);
    for (auto& packet : _packets)
        packet->SetTotalSunCount(ShownSun(*_combatModel));
}

void CombatSceneDataProvider::OnSunGenerated() { _sunAnimation->SetSunGeneratedValue(true); }

void CombatSceneDataProvider::OnSunGenerationStopped() {
    _sunGenerationActive->SetValue(false);
    _sunGenerationEnding->SetValue(false);
}

void CombatSceneDataProvider::OnPlantFoodChanged() {
    RefreshCopies(kPlantFoodChanged);
    if (IsPlantFoodHidden(*_combatModel)) return;

    constexpr int32_t kPerUse = PlantFoodGuiData::kMeterPerUse;
    const PlantFoodGuiData& food = Data().PlantFoodGuiData;
    int32_t meter =
        food.IsMeterUnlimited ? static_cast<int32_t>(_plantFood.size()) * kPerUse : food.PlantFoodMeterValue;
    _plantFoodUses->SetValue(meter / kPerUse);
    for (auto& pip : _plantFood) {
        pip->SetProgress(std::clamp(static_cast<float>(meter) / kPerUse, 0.0f, 1.0f));
        pip->SetActive(meter >= kPerUse);
        meter -= kPerUse;
    }
}

void CombatSceneDataProvider::OnLoadoutChanged() {
    const LoadoutGuiData& loadout = Data().LoadoutGuiData;
    for (auto& packet : _packets) {
        const int32_t index = packet->LoadoutIndex;
        packet->SetCooldownDisabled(loadout.AreCooldownsDisabled);
        packet->SetCooldown(loadout.GetCooldownPercent(index));
        packet->SetSupercharged(loadout.IsSupercharged(index), loadout.IsTacoCharged(index));
        packet->SetIsSelected(loadout.IsSelected(index));
    }
}

void CombatSceneDataProvider::OnUnitBecamePlantable() {
    _soundManager->PlayOptionalTallowAudioEvent(
        _combatModel->PresentationConfig->SoundIds.PlantBecameAvailable.IdOrDefault());
}

void CombatSceneDataProvider::OnBoostsChanged() {
    const InstantUseLoadoutGuiData& charges = Data().InstantUseGuiData;
    const InstantUsePlantDraggableGuiData& inHand =
        _combatModel->CombatInputGuiData->InstantUsePlantInputGuiData;
    for (auto& boost : _boosts) {
        boost->SetChargeCount(charges.GetCharges(boost->UnitId), charges.HasFreeCharges(boost->UnitId));
        boost->SetCooldown(charges.GetCooldownPercent(boost->UnitId));
        boost->SetIsSelected(inHand.IsModeActive && inHand.UnitId == boost->UnitId);
    }
}

void CombatSceneDataProvider::OnScoreChanged() {
    _previousTotalScore->SetValue(_totalScore->AsInt());
    _totalScore->SetValue(Data().ScoreGuiData.TotalScore);
    RefreshCopies(kScoreChanged);
    _starThresholds->Clear();
    for (float threshold : Data().ScoreGuiData.StarData.GetNormalizedPercentageList())
        _starThresholds->Add(FloatModel::Create("", threshold));
}

// Updates the models that depend on the battle's phase. Also updates the counters of sun, plant food and
// boosts, because their data is filled without an event when the simulation starts.
void CombatSceneDataProvider::OnGameStateChanged() {
    RefreshCopies(kGameStateChanged);
    OnSunChanged();
    OnPlantFoodChanged();
    OnBoostsChanged();
    _bossHealth->SetStageNumber(Data().CombatStateGuiData.StageNumber);
    if (!Data().CombatStateGuiData.IsFirstEntry) return;
    const BattleMessageGuiData& messages = Data().BattleMessageGuiData;
    _introSequence->SetValue(messages.OrderedMessagingCheatActive
                                 ? CombatBattleMessagesUtil::Intro.KeyAtIndex(messages.IntroIndex)
                                 : CombatBattleMessagesUtil::Intro.GetMessageKey(1));
}

std::string CombatSceneDataProvider::GetFinalWaveMessageKey(int32_t stageNumber) const {
    using namespace CombatBattleMessagesUtil;
    const BattleMessageGuiData& messages = Data().BattleMessageGuiData;
    const Message& message = stageNumber == 1 ? FinalWaveStageOne : FinalWaveStageTwo;
    if (!messages.OrderedMessagingCheatActive) return message.GetMessageKey(1);
    return message.KeyAtIndex(stageNumber == 1 ? messages.FinalWaveStageOneIndex
                                               : messages.FinalWaveStageTwoIndex);
}

void CombatSceneDataProvider::OnBossChanged() {
    RefreshCopies(kBossChanged);
    _bossName->SetValue(Data().BossGuiData.BossNameLocId);
    _bossHealth->SetHealthPercent(Data().BossGuiData.BossHealthPercent);
}

void CombatSceneDataProvider::OnCombatEventChanged() {
    _combatEvent->SetData(Data().CombatEventGuiData.HeaderTextLocKey,
                          Data().CombatEventGuiData.EventTextLocKey);
    RefreshCopies(kCombatEventChanged);
}

void CombatSceneDataProvider::OnHugeWaveSpawned() {
    _waveMessages->EnqueueMessage(CombatBattleMessagesUtil::HugeWaveMessageText,
                                  _combatModel->PresentationConfig->SoundIds.HugeWaveStarted.IdOrDefault());
}

void CombatSceneDataProvider::OnFinalWaveSpawned() {
    const std::string key = GetFinalWaveMessageKey(Data().CombatStateGuiData.StageNumber);
    _waveMessages->EnqueueMessage(_localization->Translate(key), TallowAudioEvent::kNoSound);
}

void CombatSceneDataProvider::OnTurboChanged(float speed, bool) {
    _soundManager->SetRtpc(AudioRTPCList::COMBAT_TURBO_BOOST, speed);
}

void CombatSceneDataProvider::OnUpdate(float) {
    RefreshCopies(kTimePassed);
    const WaveStaticDataProvider& waves = GameData().WaveData;
    _anyTrickIndicator->Update(waves.SortedTrickSpawns, Data().WaveGuiData, _timeProvider->Now());
    for (auto& [alias, indicator] : _indicatorsByAlias)
        if (const auto* tricks = waves.SortedTrickSpawnsByAlias.Find(alias))
            indicator->Update(*tricks, Data().WaveGuiData, _timeProvider->Now());
}

// Shows the tooltip of the selected packet. Hides it if the same packet is selected again, or if no packet is
// selected now.
void CombatSceneDataProvider::OnLoadoutItemSelected(int32_t loadoutIndex) {
    const int32_t unitId = Data().LoadoutGuiData.GetUnitId(loadoutIndex);
    if (loadoutIndex == LoadoutGuiData::InvalidLoadoutIndex || _tooltip->TellsOfPacket(unitId)) {
        if (!_tooltip->HasNote()) _tooltip->UnsetValue();
        _seedPacketSelected->SetValue(false);
        return;
    }
    if (loadoutIndex < 0 || loadoutIndex >= std::ssize(_packets)) return;
    const LoadoutUnitModel& packet = *_packets[loadoutIndex];
    if (!packet.IsOffCooldown() || !packet.HasEnoughSun()) {
        _tooltip->SetNote(packet.Plant.Name(),
                          packet.IsOffCooldown() ? "COMBAT_TOO_DEAR" : "COMBAT_RECHARGING");
        _soundManager->PlayTallowAudioEvent(AudioId("ui_refusal"));
    } else {
        _tooltip->SetSelectedPlantValue({unitId, packet.Plant.Alias(), {}, ""}, packet.Plant.Name(),
                                        TooltipState::LoadoutPlantSelected);
    }
    _seedPacketSelected->SetValue(true);
}

void CombatSceneDataProvider::OnPlantOnBoardSelected(const CombatUnitSelectionData& selection) {
    if (selection.UnitId == UnitId::Invalid) return _tooltip->UnsetValue();
    const std::string& alias = GameData().GetUnit(selection.UnitId).Alias();
    _tooltip->SetSelectedPlantValue({selection.UnitId, alias, selection.Progression, ""},
                                    UnitInfoUtils::GetUnitNameLocId(alias),
                                    TooltipState::PlantOnBoardSelected);
}

}  // namespace Tallow
