#include "client/combat/definition/CombatDefinitionData.h"

#include <algorithm>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/database/SharedRecords.h"

namespace Tallow {

namespace {

// Removes the offer of a rescue, for battles that are not lost when a zombie reaches the house.
void RemoveRescue(GameSimDefinition& definition) {
    auto* parameters =
        google::protobuf::Arena::CreateMessage<GlobalCombatParametersDefinition>(definition.GetArena());
    *parameters = definition.GlobalParameters();
    parameters->SetHasDefaultLossAversionUnit(false);
    Sim::SharedRecords::SetMessage(definition, "GlobalParameters", *parameters);
}

}  // namespace

void CombatDefinitionData::Initialize(std::shared_ptr<const GameSimDefinition> gameDefinition,
                                      std::shared_ptr<StartCombatConfig> startCombatConfig,
                                      GroveNovaBattleGen::BattleGeneratorReport battleGeneratorReport) {
    GameDefinition = std::move(gameDefinition);
    BattleProperties = std::move(startCombatConfig);
    BattleGeneratorReport = std::move(battleGeneratorReport);

    UnitDatabase.SetDefinitions(GameDefinition->Units());
    TargetPatternDatabase.SetPatterns(GameDefinition->TargetPatterns());
    AbilityDatabase.SetAbilities(GameDefinition->Abilities());
    PlayerLoadoutDatabase.SetLoadout(*InitState().MutableLoadoutData());

    SpawnableZombieIds.Clear();
    for (const BattleGeneratedWave& wave : GameDefinition->GeneratedStageData().Waves())
        for (const BattleGeneratedSpawnGroup& group : wave.StandardWave().SpawnGroups())
            for (const BattleGeneratedSpawnData& spawn : group.SpawnData())
                AddSpawnedZombie(spawn.UnitId());
    WaveData.SetWaveData(GameDefinition->GeneratedStageData(), UnitDatabase);
}

int32_t CombatDefinitionData::EntryInterstitialDelayMs() const {
    const BattleElementaryDefinition* battle = BattleProperties->BattleElementaryDefinition;
    return battle ? battle->EntryInterstitialDelayMs() : 0;
}

std::vector<const AbilityDefinition*> CombatDefinitionData::GetUnitAbilities(int32_t unitId) const {
    std::vector<const AbilityDefinition*> abilities;
    for (const UnitBehaviorDefinition& behavior : GetUnit(unitId).Behaviors()) {
        for (const UnitAbilityDefinition& named : behavior.Abilities()) {
            const AbilityDefinition* ability = AbilityDatabase.FindAbility(named.Id());
            if (ability && std::ranges::count(abilities, ability) == 0) abilities.push_back(ability);
        }
    }
    return abilities;
}

CombatDefinitionData CombatDefinitionLoader::LoadCombatDefinition(
    std::shared_ptr<const Sim::CombatData> combatData, std::shared_ptr<StartCombatConfig> initConfig) {
    initConfig->SetRngSeedToNow();
    auto definition = Sim::SharedRecords::Make<GameSimDefinition>(combatData);
    auto report = GroveNovaBattleGen::CreateStageDefinition(
        combatData, initConfig->GameModeConfig, initConfig->StageIndex(),
        initConfig->BattleElementaryDefinition, initConfig->BattleGeneratorParameters, *definition);
    if (initConfig->GameModeConfig.DisableLoseByZombieReachingHouse()) RemoveRescue(*definition);

    CombatDefinitionData data;
    data.Initialize(std::move(definition), std::move(initConfig), std::move(report));
    return data;
}

}  // namespace Tallow
