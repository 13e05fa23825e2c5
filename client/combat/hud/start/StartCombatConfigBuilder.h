#pragma once

#include <memory>

#include "client/combat/definition/StartCombatConfig.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "sim/battlegen/StartStateBuilder.h"

class BattleGenerationParameters;

namespace Tallow {

class INamedValueService;
class PlantInfo;

// Builds the configuration of one battle. Call SetBattleType before anything that changes the game mode,
// because SetBattleType resets the game mode.
class StartCombatConfig::Builder : public GroveNovaBattleGen::StartStateBuilder {
  public:
    // savedState: the state from which the battle continues. Its seed packets and boosts are not copied.
    Builder(const std::string& battleId, int32_t stageIndex, const CompositeGameplayDatabase& database,
            const ::GameInitState* savedState = nullptr);

    static ::GameModeConfig CreateGameModeConfig(::BattleType type);

    void SetBattleGenParameters(const BattleGenerationParameters& parameters);
    void SetBattleGeneratorParameters(int32_t targetDifficulty);
    void SetBattleElementaryDefintion(const ::BattleElementaryDefinition& definition);
    void SetBattleType(::BattleType type);
    void SetBattleName(std::string name) { _config->BattleName = std::move(name); }
    void SetIntroNarrative(const TrackLevelIntroNarrative* narrative) { _config->IntroNarrative = narrative; }
    void SetBoard(Tallow::BoardAssetInfo board) { _config->BoardAssetInfo = std::move(board); }
    void SetDisabledBonuses(const INamedValueService& namedValues);
    // Each plant gets the levels that the player has upgraded it to.
    void SetPlantTeam(const std::vector<const PlantInfo*>& team, int32_t teamIndex);

    void SetTownLevelForSandbox(int32_t level) { _state.MutableBattleData()->SetCurrentTownLevel(level); }
    void SetBossMasteryForSandbox(const BossMasteryProgression& mastery);
    void SetEnableWinByBossDeathForSandbox(bool isEnabled);
    void SetEnableWinByAllZombiesKilledForSandbox(bool isEnabled);
    void SetEnableLoseByZombieReachingHouseForSandbox(bool isEnabled);

    int32_t StageIndex() const { return _config->StageIndex(); }
    std::shared_ptr<StartCombatConfig> BuildGameModeConfig() const { return _config; }

  private:
    Builder(const CompositeGameplayDatabase& database, std::shared_ptr<StartCombatConfig> config)
        : StartStateBuilder(database, config->GameInitState), _config(config) {}

    std::shared_ptr<StartCombatConfig> _config;
};

}  // namespace Tallow
