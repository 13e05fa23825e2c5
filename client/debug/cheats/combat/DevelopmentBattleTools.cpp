/*
 * Connects the cheats to the phases of a battle: it adds their assets while the stage loads,
 * supplies its own versions of some battle objects, spawns the chosen units and runs a
 * CombatCheatManager. The list _preBattleUnitIds carries the units from AddCheatResources to
 * SpawnPreBattleUnits, so loading must come first. The previous manager has to be disabled before
 * the next Enable, because its destructor does not call Disable. The AI commands at the end do not
 * depend on a manager.
 */
#include "client/debug/cheats/combat/DevelopmentBattleTools.h"

#include "client/combat/session/CombatOptionsController.h"
#include "client/debug/cheats/combat/CheatCoreSimWrapper.h"
#include "client/debug/cheats/combat/CheatInputStates.h"
#include "client/debug/cheats/combat/CombatCheatController.h"
#include "client/debug/cheats/combat/PreBattleUnitSpawnController.h"
#include "client/debug/cheats/combat/sandbox/SandboxGameOverState.h"
#include "client/debug/cheats/combat/views/PuppetDebugUiController.h"

namespace Tallow {

ResourceIds DevelopmentBattleTools::AddCheatResources(CombatDefinitionData& definition) {
    ResourceIds ids{UnitPuppetHitboxDebugView::kBoxId, UnitPuppetHitboxDebugView::kOriginId};
    CombatResourceListBuilder::AddCheatResources(ids);
    // The preview shows only units that are known to spawn. A sandbox has no waves, so add its units here.
    if (definition.BattleProperties->BattleType() == BATTLE_TYPE_SANDBOX)
        for (int32_t unitId : definition.InitState().PreviewZombies().UnitIds())
            definition.AddSpawnedZombie(unitId);

    _preBattleUnitIds = Larkhill::Service<PreBattleUnitSpawnController>().UnitIds;
    // The predicate has two jobs: it adds the resources of each unit to the ids, and it drops the
    // units that have none. If unit 20 of {10, 20} yields no resources, only 10 is kept for
    // SpawnPreBattleUnits.
    std::erase_if(_preBattleUnitIds, [&](int32_t unitId) {
        const ResourceIds ofUnit = CombatUnitResourceListBuilder::DetermineUnitResourcesToLoadForUnit(
            unitId, definition, Larkhill::Service<IAssetManager>());
        ids.insert(ofUnit.begin(), ofUnit.end());
        return ofUnit.empty();
    });
    return ids;
}

std::unique_ptr<ICheatCoreSimWrapper> DevelopmentBattleTools::CreateCheatCoreSimWrapper(
    CoreSimWrapper& coreSim) {
    return std::make_unique<CheatCoreSimWrapper>(coreSim);
}

std::unique_ptr<IGameOverState> DevelopmentBattleTools::CreateGameOverState(CombatSceneState& scene) {
    if (scene.Context().DefinitionData.BattleProperties->BattleType() == BATTLE_TYPE_SANDBOX)
        return std::make_unique<SandboxGameOverState>(scene);
    // The qualified name calls the base implementation directly; a plain call would come back to
    // this override.
    return IBattleTools::CreateGameOverState(scene);
}

void DevelopmentBattleTools::AddCheatInputs(InputModeState& mode, CombatSceneState& scene) {
    CheatInputs::AddCheatInputs(mode, scene);
}

void DevelopmentBattleTools::SpawnPreBattleUnits(CombatSceneState& scene) {
    const int32_t level = scene.Context().DefinitionData.GameDefinition->GeneratedStageData().ZombieLevel();
    // The count is read now, while the unit ids date from loading. Two ids and a count of 3 give
    // six spawns, each at level 1 or higher.
    const int32_t count = Larkhill::Service<PreBattleUnitSpawnController>().SpawnCount;
    for (int32_t unitId : _preBattleUnitIds)
        for (int32_t spawned = 0; spawned < count; ++spawned)
            scene.CheatCoreSim().SpawnUnit(unitId, {0, 0}, std::max(level, 1));
}

void DevelopmentBattleTools::Enable(CombatRuntimeContext& runtime, CombatInputRootState& input) {
    // The new manager is complete before the assignment destroys the old one.
    _manager = std::make_unique<CombatCheatManager>(CheatedStage{runtime, input}, _messageChoices);
    _manager->Enable();
}

void DevelopmentBattleTools::Update() {
    // There is no manager before the first Enable. After Disable it still exists, but its Update
    // does nothing.
    if (_manager) _manager->Update();
}

void DevelopmentBattleTools::Disable() {
    if (_manager) _manager->Disable();
}

void CombatAiDebugManager::SetUp() {
    namespace Paths = GroveNovaDebugMenuPaths::CombatAI;
    Register(this, Paths::Status,
             []() -> std::string { return CombatAiController::RunCombatWithAi() ? "Enabled" : "Disabled"; });
    Register(this, Paths::Enable, [] { CombatAiController::SetRunCombatWithAi(true); });
    Register(this, Paths::Disable, [] { CombatAiController::SetRunCombatWithAi(false); });
}

}  // namespace Tallow
