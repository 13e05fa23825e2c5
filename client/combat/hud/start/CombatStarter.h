#pragma once

#include <string>

#include "client/combat/definition/BoardAssetInfo.h"
#include "client/foundation/injection/Object.h"

class BattleElementaryDefinition;
class TrackDefinition;
class TrackLevelIntroNarrative;

namespace GroveNovaBattleGen {
struct TrackBattleExtras;
}

namespace Tallow {

class BattleDataManager;
class GameDataModelProvider;
class GameStateController;
class IAssetManager;

// The authored battles, by their ids.
class BattleDefinitionProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    const BattleElementaryDefinition* GetBattle(int32_t battleId) const;  // may be none
    std::string GetBattleName(int32_t battleId) const;
    std::string GetBattleName(const std::string& battleId) const;

  private:
    GameDataModelProvider* _gameData = nullptr;
};

// The road from a level's button into its battle.
class CombatStarter final : public Larkhill::Object {
    INJECTABLE();

  public:
    // An id that the game data lacks is logged, and changes nothing.
    void EnterCombat(int32_t battleId, const TrackDefinition* track = nullptr,
                     const TrackLevelIntroNarrative* introNarrative = nullptr);

  private:
    BoardAssetInfo GetBoardAssetInfo(const BattleElementaryDefinition& battle) const;
    GroveNovaBattleGen::TrackBattleExtras TakeExtras(const TrackDefinition* track);

    GameStateController* _gameStateController = nullptr;
    BattleDataManager* _battleDataManager = nullptr;
    GameDataModelProvider* _gameData = nullptr;
    IAssetManager* _assetManager = nullptr;
    BattleDefinitionProvider* _battleDefinitionProvider = nullptr;
};

}  // namespace Tallow
