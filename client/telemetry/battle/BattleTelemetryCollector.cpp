#include "client/telemetry/battle/BattleTelemetryCollector.h"

#include "client/combat/definition/StartCombatConfig.h"
#include "client/combat/hud/end/PostCombatRewardFlowController.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/combat/simbridge/GameSimulationSummary.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "combat/schemas/shared/BattleSummary.proto.h"
#include "engine/platform/SystemInfo.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace GroveNova::Telemetry {

using namespace Tallow;

namespace {

// Writes units and boosts into a summary, each with its alias.
struct SummaryWriter {
    const GameDataModelProvider& GameData;

    std::string AliasOf(int32_t unitId) const {
        const UnitDefinition* unit = GameData.FindUnit(unitId);
        return unit ? unit->Alias() : "Unknown";
    }

    void Write(grovenova::BoostQuantity* boost, int32_t boostId, int64_t quantity) const {
        boost->SetBoostId(boostId);
        boost->SetAlias(AliasOf(boostId));
        boost->SetQuantity(quantity);
    }

    void Write(grovenova::BoardUnit* record, const Tallow::BoardUnit& unit) const {
        record->SetUnitId(unit.UnitId);
        record->SetAlias(AliasOf(unit.UnitId));
        unit.Location.Position.CopyTo(*record->MutableLocation()->MutablePosition());
        grovenova::GridCell& cell = *record->MutableLocation()->MutablePositionGridCell();
        cell.SetRow(unit.Location.PositionGridCell.Row);
        cell.SetColumn(unit.Location.PositionGridCell.Column);
    }
};

grovenova::BoardUnitEvent* AddEventOfType(grovenova::BattleSimulationSummary& summary,
                                          BoardUnitEventType type) {
    switch (type) {
        case BoardUnitEventType::PlantSpawned:
            return summary.MutablePlantsPlaced()->Add();
        case BoardUnitEventType::PlantDied:
            return summary.MutablePlantDeaths()->Add();
        case BoardUnitEventType::PlantShovelled:
            return summary.MutablePlantsShovelled()->Add();
        case BoardUnitEventType::ZombieDied:
            return summary.MutableZombieDeaths()->Add();
        default:
            return nullptr;
    }
}

void WriteWaves(grovenova::BattleGenSummary& summary,
                const GroveNovaBattleGen::BattleGeneratorParameters& parameters,
                const GroveNovaBattleGen::BattleGeneratorReport& report) {
    summary.SetSeed(parameters.Seed);
    summary.SetTargetDifficulty(parameters.TargetDifficulty);
    for (const GroveNovaBattleGen::DynamicWaveGeneratorReport& wave : report.DynamicWaveReports) {
        grovenova::BattleGenDynamicWaveSummary& record = *summary.MutableDynamicWaves()->Add();
        record.SetStartTimeInMs(wave.StartTimeInMs);
        record.SetTargetDurationInMs(wave.TargetDurationInMs);
        record.SetOutputDurationInMs(wave.OutputDurationInMs);
        record.SetTargetDifficulty(wave.TargetDifficulty);
        record.SetOutputDifficulty(wave.OutputDifficulty);
        record.MutableTemplateIds()->Add(wave.TemplateIds.begin(), wave.TemplateIds.end());
    }
}

}  // namespace

INJECT_FIELDS(BattleTelemetryCollector, Larkhill::Object, _inventory, _lives, _rating, _rewards, _battleData,
              _battles, _combatModel, _simulation, _identity, _gameData)

BattleTelemetryCollector::BattleTelemetryCollector() = default;
BattleTelemetryCollector::~BattleTelemetryCollector() = default;

void BattleTelemetryCollector::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&BattleTelemetryCollector::OnBoostPurchased>(_inventory->BoostPurchased, this);
    Larkhill::Subscribe<&BattleTelemetryCollector::OnBattleStarted>(_combatModel->OnRealTimeCombatStarted,
                                                                    this);
    Larkhill::Subscribe<&BattleTelemetryCollector::OnAfterBattleEnded>(_combatModel->OnAfterBattleEnded,
                                                                       this);
    onInitialized();
}

void BattleTelemetryCollector::OnBoostPurchased(const BoostPurchaseEvent& purchase) {
    _boostPurchases[purchase.BoostId] += purchase.QuantityPurchased;
}

void BattleTelemetryCollector::OnBattleStarted(const RealTimeCombatStartedEventArgs& start) {
    _battleSummary = std::make_unique<grovenova::BattleSummary>();
    _battleSummary->SetBattleId(start.BattleId);
    _battleSummary->SetBattleName(_battles->GetBattleName(start.BattleId));
    CaptureStartState(start);
    CaptureMetaData();
}

void BattleTelemetryCollector::OnAfterBattleEnded(const AfterBattleEndedEventArgs& end) {
    if (!_battleSummary) return;
    CaptureBattleSimulationSummary();
    CaptureEndState();
    OnBattleSummaryReady(*_battleSummary, end.AbilityRatingUpdateSummary);
}

void BattleTelemetryCollector::CaptureStartState(const RealTimeCombatStartedEventArgs& start) {
    const SummaryWriter writer{*_gameData};
    grovenova::BattleSummaryStartState& state = *_battleSummary->MutableStartState();
    state.SetStartingCoinBalance(_inventory->Coins());
    state.SetLivesRemaining(_lives->AvailableLives());
    state.SetStartingPlayerAbilityRating(_rating->CurrentPlayerAbilityRating());
    state.SetNumberOfPriorLossesForThisBattleId(_rating->Ability().NumLosses);
    if (const auto& config = _battleData->ActiveConfig()) {
        state.SetBattleSeed(config->GameInitState.SimState().seed());
        WriteWaves(*state.MutableBattleGenSummary(), config->BattleGeneratorParameters,
                   start.BattleGenReport);
    }
    for (const auto& [boostId, quantity] : std::exchange(_boostPurchases, {}))
        writer.Write(state.MutableBoostsPurchasedPreGame()->Add(), boostId, quantity);
    for (const BoostOnHand& boost : _inventory->BoostsOnHand())
        writer.Write(state.MutableBoostsInInventory()->Add(), boost.BoostId, boost.Quantity);
    if (const GameInitState* saved = _battleData->GetBattleState(start.BattleId))
        for (const PreSpawnUnitInstance& spawn : saved->PreSpawnData().Units())
            if (const UnitDefinition* unit = _gameData->FindUnit(spawn.UnitId());
                unit && IsPreBattleBoost(*unit))
                writer.Write(state.MutablePreBattleBoostsUsed()->Add(), spawn.UnitId(), 1);
}

void BattleTelemetryCollector::CaptureMetaData() {
    grovenova::BattleSummaryMetaData& metaData = *_battleSummary->MutableMetaData();
    metaData.SetPlayerId(_identity->CurrentPersonaId());
    metaData.SetEnvironment(AppSettingsModel::Instance().ServerEnvironment);
    metaData.SetClientVersion(std::string(BuildInfo::BuildVersion));
    metaData.SetDataVersion(_gameData->GameplayDatabaseVersion());
    metaData.SetOperatingSystem(Engine::SystemInfo::OperatingSystem());
    metaData.SetDeviceModel(Engine::SystemInfo::DeviceModel());
}

void BattleTelemetryCollector::CaptureBattleSimulationSummary() {
    const SummaryWriter writer{*_gameData};
    grovenova::BattleSimulationSummary& summary = *_battleSummary->MutableSimulationSummary();
    summary.Clear();
    summary.SetDurationInMs(_simulation->CurrentSimulationTimeInMs);
    summary.SetSunSpent(_simulation->TotalSunSpent);
    summary.SetSunCollected(_simulation->TotalSunCollected);

    grovenova::LossAversionSummary& rescue = *summary.MutableLossAversionSummary();
    rescue.SetUnitId(_simulation->PointOfLossAversionUnitId);
    rescue.SetAlias(writer.AliasOf(rescue.UnitId()));
    rescue.SetWasOffered(_simulation->PointOfLossAvoidanceShownAtInMs > 0);
    rescue.SetUsed(_simulation->PointOfLossAvoidanceUsed);
    rescue.SetMillisecondsIntoBattleOffered(_simulation->PointOfLossAvoidanceShownAtInMs);

    for (const Tallow::BoardUnitEvent& event : _simulation->GetAllTrackedEventsInSimulationOrder()) {
        grovenova::BoardUnitEvent* record = AddEventOfType(summary, event.EventType);
        if (!record) continue;
        record->SetMillisecondsIntoBattle(event.MillisecondsIntoSimulation);
        writer.Write(record->MutableBoardUnit(), event.BoardUnit);
    }
}

void BattleTelemetryCollector::CaptureEndState() {
    const SummaryWriter writer{*_gameData};
    grovenova::BattleSummaryEndState& state = *_battleSummary->MutableEndState();
    state.Clear();
    state.SetWon(IsWin());
    state.SetSunBalance(_simulation->CurrentSunAvailable);
    state.SetEndingPlayerAbilityRating(_rating->CurrentPlayerAbilityRating());
    state.SetEndingCoinBalancePriorToRewards(_inventory->Coins());
    for (const auto& [boostId, quantity] : std::exchange(_boostPurchases, {}))
        writer.Write(state.MutableBoostsPurchasedInGame()->Add(), boostId, quantity);
    for (const Tallow::BoardUnit& plant : _simulation->PlantsOnBoard())
        writer.Write(state.MutablePlantsOnBoard()->Add(), plant);
    for (const Tallow::BoardUnit& zombie : _simulation->ZombiesOnBoard())
        writer.Write(state.MutableZombiesOnBoard()->Add(), zombie);
    for (const auto& [boostId, uses] : _simulation->InGameBoostsUsedCounts())
        writer.Write(state.MutableInGameBoostsUsed()->Add(), boostId, uses);
    state.MutableRewards()->Add()->MutableCoins()->SetQuantity(_rewards->CoinRewards());
}

bool BattleTelemetryCollector::IsWin() const {
    using enum Tallow::GameOverType;
    switch (_simulation->GameOverType) {
        case AllZombiesKilled:
        case CheatWon:
        case BossKilled:
            return true;
        case ZombieReachedHouse:
        case CheatLost:
            return false;
    }
    TallowLog::Error(LogCategory::Telemetry,
                     "Unhandled GameOverType:" + std::to_string(static_cast<int>(_simulation->GameOverType)),
                     this);
    return false;
}

}  // namespace GroveNova::Telemetry
