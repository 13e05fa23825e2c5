#pragma once

#include "client/combat/hud/model/CombatSceneGuiData.h"
#include "client/combat/session/IBattleTools.h"
#include "client/debug/cheats/combat/CombatCheatManager.h"
#include "client/debug/menu/DebugManager.h"

namespace Tallow {

// What the development program adds to each battle.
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
    std::vector<int32_t> _preBattleUnitIds;        // as they were when the stage was loaded
    std::unique_ptr<CombatCheatManager> _manager;  // kept to the next stage: its own command may end this one
};

// The switch that lets the AI play the battles to come.
class CombatAiDebugManager final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
