#pragma once

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/input/CombatInputRootState.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatRuntimeContext.h"
#include "client/combat/simbridge/ICheatCoreSimWrapper.h"
#include "client/debug/menu/DebugManager.h"
#include "client/debug/paths/DebugMenuPaths.h"

namespace Tallow {

namespace GameplayPaths = TallowDebugMenuPaths::Gameplay;

// Gives the cheats access to the current stage of a battle.
struct CheatedStage {
    CombatRuntimeContext& Runtime;
    CombatInputRootState& Input;
};

// Base of the classes with the cheats for one stage of a battle. Each class has the debug commands for one
// subject, such as scoring. After Cleanup, it must not touch anything of the stage.
class CombatCheatController : public Larkhill::Object {
  public:
    explicit CombatCheatController(CheatedStage stage)
        : _runtime(stage.Runtime),
          _input(stage.Input),
          _scene(*_runtime.CombatSceneState()),
          _context(_scene.Context()) {}

    virtual void RegisterCheatsToDebugMenu() = 0;
    virtual void Update() {}
    virtual void Cleanup() {}

  protected:
    ICheatCoreSimWrapper& CheatCoreSim() const { return _scene.CheatCoreSim(); }
    const auto& UnitDefinitions() const { return _context.DefinitionData.GameDefinition->Units(); }

    CombatRuntimeContext& _runtime;
    CombatInputRootState& _input;
    CombatSceneState& _scene;
    CombatSceneStateContext& _context;
};

}  // namespace Tallow
