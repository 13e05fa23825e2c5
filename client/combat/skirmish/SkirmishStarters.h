#pragma once

#include <memory>

#include "client/combat/hud/start/StartCombatConfigBuilder.h"
#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class BattleDataManager;
class GameDataModelProvider;
class IBattleApi;
class ITeamDataManager;
class PlantDataManager;
struct SkirmishInfo;

// Creates the configuration of a skirmish, with the player's current team.
class TempStartCombatConfigProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    std::shared_ptr<StartCombatConfig> CreateStartCombatConfig(const SkirmishInfo& skirmish) const;
    StartCombatConfig::Builder CreateBuilder(const SkirmishInfo& skirmish, int32_t stageIndex,
                                             const GameInitState* savedState) const;

  private:
    GameDataModelProvider* _gameData = nullptr;
    ITeamDataManager* _teams = nullptr;
    PlantDataManager* _plants = nullptr;
};

// Makes the current stage of a skirmish the active battle, and tells the server that it begins.
class PveBattleStarter final : public Larkhill::Object {
    INJECTABLE();

  public:
    void StartStage(const SkirmishInfo& skirmish, Larkhill::Callback<> completed, Larkhill::Callback<> error);

  private:
    const GameInitState& GetOrResetSavedState(const std::string& battleId, int32_t stageIndex);

    Larkhill::Provider<IBattleApi> _battleApi;
    BattleDataManager* _battleDataManager = nullptr;
    TempStartCombatConfigProvider* _configProvider = nullptr;
    const INamedValueService* _namedValues = nullptr;
};

}  // namespace Tallow
