#pragma once

#include <string>

#include "client/combat/definition/BoardAssetInfo.h"
#include "client/foundation/injection/Object.h"
#include "client/meta/progression/ICombatStarter.h"

class BattleElementaryDefinition;

namespace GroveNovaBattleGen {
struct TrackBattleExtras;
}

namespace Tallow {

class BattleDataManager;
class DynamicDifficultyController;
class GameDataModelProvider;
class GameStateController;
class IAssetManager;
class IPlayerInventoryDataManager;
class PreBattleBoostController;

// Finds the authored battles by their ids.
class BattleDefinitionProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    const BattleElementaryDefinition* GetBattle(int32_t battleId) const;  // null if the battle is unknown
    std::string GetBattleName(int32_t battleId) const;
    std::string GetBattleName(const std::string& battleId) const;

  private:
    GameDataModelProvider* _gameData = nullptr;
};

// Starts the battle of the level that the player has chosen.
class CombatStarter final : public Larkhill::Object, public ICombatStarter {
    INJECTABLE();

  public:
    // Starts the battle with this id. If there is no such battle, logs an error and does nothing else.
    void EnterCombat(int32_t battleId, const TrackDefinition* track = nullptr,
                     const TrackLevelIntroNarrative* introNarrative = nullptr) override;

  private:
    BoardAssetInfo GetBoardAssetInfo(const BattleElementaryDefinition& battle) const;
    GroveNovaBattleGen::TrackBattleExtras TakeExtras(const TrackDefinition* track);

    GameStateController* _gameStateController = nullptr;
    BattleDataManager* _battleDataManager = nullptr;
    GameDataModelProvider* _gameData = nullptr;
    IAssetManager* _assetManager = nullptr;
    BattleDefinitionProvider* _battleDefinitionProvider = nullptr;
    DynamicDifficultyController* _dynamicDifficulty = nullptr;
    PreBattleBoostController* _preBattleBoosts = nullptr;
    IPlayerInventoryDataManager* _playerInventory = nullptr;
};

}  // namespace Tallow
