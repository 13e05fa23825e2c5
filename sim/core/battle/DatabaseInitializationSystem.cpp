#include "sim/core/battle/DatabaseInitializationSystem.h"

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/combat/DamageTypeDatabase.h"
#include "sim/core/combat/StatTaggingDatabase.h"
#include "sim/core/loadout/LoadoutDatabases.h"
#include "sim/core/scoring/ScoringParameters.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/waves/WaveTables.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

void DatabaseInitializationSystem::Start(const GameInitMessage& init) {
    const GameSimDefinition& definition = init.GameDefinition();
    context.Parameters.SetData(definition.GlobalParameters());
    context.Parameters.SetBattleData(init.GameState().BattleData());
    context.Parameters.SetGameModeData(definition.GameModeConfig());
    context.UnitDatabase.SetDefinitions(definition.Units());
    context.TargetPatternDatabase.SetPatterns(definition.TargetPatterns());
    context.AbilityDatabase.SetAbilities(definition.Abilities());
    context.ScoringParameters.SetData(definition.ScoringDefinition());
    context.PlayerLoadoutDatabase.SetLoadout(init.GameState().LoadoutData());
    context.InstantUsePlantLoadoutDatabase.SetLoadout(init.GameState().InstantUseLoadoutData());
    context.InstantDefensePlantLoadoutDatabase.SetConfig(
        init.GameState().InstantDefensePlant().CurrentInstantUsePlant());
    context.StatTagging.SetTagMappings(definition.StatTagging());
    context.DamageTypes.SetData(definition.DamageTypes());
    context.DropTableDatabase.SetData(definition.GeneratedStageData().DropTables());
    context.LaneSelectionTagDatabase.SetData(definition.LaneSelectionTags());
}

}  // namespace TallowSimCoreLib::Systems
