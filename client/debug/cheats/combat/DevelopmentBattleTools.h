#pragma once

#include "client/combat/hud/model/CombatSceneGuiData.h"
#include "client/combat/session/IBattleTools.h"
#include "client/debug/cheats/combat/CombatCheatManager.h"
#include "client/debug/menu/DebugManager.h"

namespace Tallow {

// Adds the development program's cheats and tools to each battle.
class DevelopmentBattleTools final : public Larkhill::Object, public IBattleTools {
  public:
    ResourceIds AddCheatResources(CombatDefinitionData& definition) override;
    std::unique_ptr<ICheatCoreSimWrapper> CreateCheatCoreSimWrapper(CoreSimWrapper& coreSim) override;
    std::unique_ptr<IGameOverState> CreateGameOverState(CombatSceneState& scene) override;
    void AddCheatInputs(InputModeState& mode, CombatSceneState& scene) override;
    void SpawnPreBattleUnits(CombatSceneState& scene) override;

    void Enable(CombatRuntimeContext& runtime, CombatInputRootState& input) override;
    void Update() override;
    void Disable() override;

  private:
    BattleMessageGuiData _messageChoices;
    std::vector<int32_t> _preBattleUnitIds;  // the units that were chosen when the stage was loaded
    // The cheats of the current stage. They are kept until the next stage begins: one of their commands may
    // end the stage, and must not be destroyed while it runs.
    std::unique_ptr<CombatCheatManager> _manager;
};

// Chooses whether the AI plays the next battles.
class CombatAiDebugManager final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
