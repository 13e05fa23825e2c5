/*
 * Builds the message that starts an authored battle. CreateTrackBattle looks up the battle, has
 * CreateStageDefinition generate its waves, and then lets StartStateBuilder fill the start state.
 * The seed in the parameters goes both to the generator and into the state.
 */
#include "sim/battlegen/TrackBattle.h"

#include <stdexcept>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/battlegen/StartStateBuilder.h"
#include "sim/database/GameInitStateFactory.h"
#include "sim/database/GameModeConfigFactory.h"
#include "sim/database/GameSessionUtils.h"
#include "sim/database/SharedRecords.h"

namespace GroveNovaBattleGen {

using namespace TallowSimCoreLib::Game;

BattleGeneratorReport CreateStageDefinition(std::shared_ptr<const CombatData> data,
                                            const GameModeConfig& gameMode, int32_t stageIndex,
                                            const BattleElementaryDefinition* battle,
                                            const BattleGeneratorParameters& parameters,
                                            GameSimDefinition& definition) {
    GameSessionUtils::CreateGameSimDefinition(data->Database(), gameMode, stageIndex, definition);
    BattleGeneratedStage& stage = *definition.MutableGeneratedStageData();
    // Without a battle, the report is empty and no drop tables are merged in.
    if (battle == nullptr) return {};

    BattleGeneratorResults results = BattleGenerator(data).GenerateStage(*battle, parameters);
    stage = std::move(results.StageData);
    // Must follow the assignment above, which replaces the whole stage and would discard tables
    // merged earlier.
    stage.MutableDropTables()->MergeFrom(data->Database().WaveDatabase().DropTables());
    // A member of a local variable isn't moved implicitly, so without the explicit move the report
    // would be copied.
    return std::move(results.Report);
}

std::shared_ptr<GameInitMessage> CreateTrackBattle(std::shared_ptr<const CombatData> data, int32_t battleId,
                                                   const BattleGeneratorParameters& parameters) {
    const BattleElementaryDefinition* battle = data->Tables().Battles.Find(battleId);
    if (battle == nullptr) throw std::invalid_argument("there is no battle " + std::to_string(battleId));

    auto init = SharedRecords::Make<GameInitMessage>(data);
    CreateStageDefinition(data, GameModeConfigFactory::CreateDefaultGameModeConfig(), 0, battle, parameters,
                          *init->MutableGameDefinition());

    GameInitState& state = *init->MutableGameState();
    // Replaces the whole state, so it has to come before the setters below.
    state = GameInitStateFactory::CreateEmptyGameInitState();
    state.MutableBattleData()->SetBattleId(std::to_string(battleId));
    state.MutableBattleData()->SetCurrentTownLevel(1);
    // Keeps the low 32 bits of the seed, so -1 becomes 4294967295.
    state.MutableSimState()->SetSeed(static_cast<uint32_t>(parameters.Seed));
    // With empty extras, the boosts have just the free charges of the battle.
    StartStateBuilder(data->Database(), state).AddTrackBattle(*battle, {});
    return init;
}

}  // namespace GroveNovaBattleGen
