#include "sim/core/battle/DatabaseInitializationSystem.h"

#include "sim/core/battle/GlobalGameParameters.h"
#include "sim/core/combat/DamageTypeDatabase.h"
#include "sim/core/combat/StatTaggingDatabase.h"
#include "sim/core/units/UnitDatabase.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib::Systems {

void DatabaseInitializationSystem::Start(const GameInitMessage& init) {
    const GameSimDefinition& definition = init.GameDefinition();
    context.Parameters.SetData(definition.GlobalParameters());
    context.Parameters.SetBattleData(init.GameState().BattleData());
    context.Parameters.SetGameModeData(definition.GameModeConfig());
    context.UnitDatabase.SetDefinitions(definition.Units());
    context.StatTagging.SetTagMappings(definition.StatTagging());
    context.DamageTypes.SetData(definition.DamageTypes());
}

}  // namespace TallowSimCoreLib::Systems
