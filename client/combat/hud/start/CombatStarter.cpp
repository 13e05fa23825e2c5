#include "client/combat/hud/start/CombatStarter.h"

#include <charconv>

#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/PreBattleBoosts.h"
#include "client/combat/hud/start/StartCombatConfigBuilder.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "combat/schemas/shared/BattleGeneration.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/CombatData.h"

namespace Tallow {

INJECT_FIELDS(BattleDefinitionProvider, Larkhill::Object, _gameData)

const BattleElementaryDefinition* BattleDefinitionProvider::GetBattle(int32_t battleId) const {
    const auto& data = _gameData->Model().CombatData;
    return data ? data->Tables().Battles.Find(battleId) : nullptr;
}

std::string BattleDefinitionProvider::GetBattleName(int32_t battleId) const {
    const BattleElementaryDefinition* battle = GetBattle(battleId);
    return battle && !battle->Name().empty() ? battle->Name() : "BattleWithId:" + std::to_string(battleId);
}

std::string BattleDefinitionProvider::GetBattleName(const std::string& battleId) const {
    int32_t id = 0;
    const char* end = battleId.data() + battleId.size();
    auto parsed = std::from_chars(battleId.data(), end, id);
    return parsed.ec == std::errc() && parsed.ptr == end ? GetBattleName(id) : "BattleWithId:" + battleId;
}

INJECT_FIELDS(CombatStarter, Larkhill::Object, _gameStateController, _battleDataManager, _gameData,
              _assetManager, _battleDefinitionProvider, _dynamicDifficulty, _preBattleBoosts,
              _playerInventory)

void CombatStarter::EnterCombat(int32_t battleId, const TrackDefinition* track,
                                const TrackLevelIntroNarrative* introNarrative) {
    const BattleElementaryDefinition* battle = _battleDefinitionProvider->GetBattle(battleId);
    if (!battle) {
        TallowLog::Error(LogCategory::Gameplay, "There is no battle with the id " + std::to_string(battleId),
                         this);
        return;
    }

    const int32_t targetDifficulty = _dynamicDifficulty->GetTargetDifficultyForLevel(battleId);
    _dynamicDifficulty->StoreTargetDifficultyForCurrentBattle(targetDifficulty);
    BattleGenerationParameters generation;
    generation.SetTownLevel(1);

    StartCombatConfig::Builder builder(std::to_string(battleId), 0, _gameData->GameplayDatabase());
    builder.SetBattleGenParameters(generation);
    builder.SetBattleGeneratorParameters(targetDifficulty);
    builder.SetBattleElementaryDefintion(*battle);
    builder.SetBattleType(BATTLE_TYPE_INVASION_SKIRMISH);
    builder.SetBattleName(_battleDefinitionProvider->GetBattleName(battleId));
    builder.SetBoard(GetBoardAssetInfo(*battle));
    builder.SetIntroNarrative(introNarrative);
    builder.AddTrackBattle(*battle, TakeExtras(track));

    std::shared_ptr<StartCombatConfig> config = builder.BuildGameModeConfig();
    _battleDataManager->SetActiveBattle(config);
    _battleDataManager->SaveBattleState(config->GameInitState);
    _gameStateController->TransitionTo(TallowGameStateId::Combat);
}

BoardAssetInfo CombatStarter::GetBoardAssetInfo(const BattleElementaryDefinition& battle) const {
    BoardAssetInfo board{battle.BoardVisualAlias(), "prefab.Board_" + battle.BoardVisualAlias()};
    return !board.BlockVisualAlias.empty() && _assetManager->DoesAssetExist(board.PrefabId)
               ? board
               : BoardAssetInfo{};
}

GroveNovaBattleGen::TrackBattleExtras CombatStarter::TakeExtras(const TrackDefinition* track) {
    GroveNovaBattleGen::TrackBattleExtras extras;
    for (const BoostOnHand& boost : _playerInventory->BoostsOnHand())
        extras.BoostsOnHand[boost.BoostId] = boost.Quantity;
    extras.PreBattleBoosts = _preBattleBoosts->ConsumeSelectedPreBattleBoosts();
    if (track && track->HasCascadeUnitIdOverride()) extras.CascadeUnitId = track->CascadeUnitIdOverride();
    return extras;
}

}  // namespace Tallow
