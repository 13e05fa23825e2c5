#pragma once

#include <memory>

#include "client/combat/objects/CombatResourceListBuilder.h"

namespace Tallow {

class CombatInputRootState;
class CombatRuntimeContext;
class CombatSceneState;
class CoreSimWrapper;
class ICheatCoreSimWrapper;
class IGameOverState;
class InputModeState;

// The tools for developers that a program adds to its battles. This base class adds nothing.
class IBattleTools {
  public:
    static IBattleTools& Current();  // the tools that a module has bound, or else tools that do nothing
    virtual ~IBattleTools() = default;

    // ---- While a battle is put together

    virtual ResourceIds AddCheatResources(CombatDefinitionData&) { return {}; }
    virtual std::unique_ptr<ICheatCoreSimWrapper> CreateCheatCoreSimWrapper(CoreSimWrapper& coreSim);
    virtual std::unique_ptr<IGameOverState> CreateGameOverState(CombatSceneState& scene);
    virtual void AddCheatInputs(InputModeState&, CombatSceneState&) {}
    virtual void SpawnPreBattleUnits(CombatSceneState&) {}

    // ---- For each stage: once its input is entered, in each frame, and before it is cleaned up

    virtual void Enable(CombatRuntimeContext&, CombatInputRootState&) {}
    virtual void Update() {}
    virtual void Disable() {}  // may be called although Enable was not
};

}  // namespace Tallow
