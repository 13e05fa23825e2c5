/*
 * Builds the controllers of one stage in a fixed order and drives them together: Enable registers
 * their commands, Update runs them while the manager is enabled, and Disable takes the commands
 * away before it cleans up. The flag _isEnabled ties the three together. A disabled manager can
 * stay alive, because its Update and a second Disable then do nothing.
 */
#include "client/debug/cheats/combat/CombatCheatManager.h"

#include "client/debug/cheats/combat/RuleCheatControllers.h"
#include "client/debug/cheats/combat/ToolCheatControllers.h"
#include "client/debug/cheats/combat/UnitCheatControllers.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"

namespace Tallow {

template <class Controller, class... Arguments>
void CombatCheatManager::Add(Arguments&&... arguments) {
    _controllers.push_back(std::make_unique<Controller>(arguments...));
}

CombatCheatManager::CombatCheatManager(CheatedStage stage, BattleMessageGuiData& messageChoices) {
    Add<CombatSpawnUnitCheatController>(stage);
    Add<CombatUnitActionCheatController>(stage);
    Add<CombatStrikeCheatController>(stage, CombatStrikeCheatController::Strike::First);
    Add<CombatStrikeCheatController>(stage, CombatStrikeCheatController::Strike::Taco);
    Add<CombatGameOverFlowCheatController>(stage);
    Add<CombatGameResourcesCheatController>(stage);
    Add<CombatScoringCheatController>(stage);
    Add<CombatVisualsCheatController>(stage);
    Add<CombatGameStateCheatController>(stage);
    Add<CombatSandboxCheatController>(stage);
    Add<CombatBattleMessagingCheatController>(stage, messageChoices);
    Add<CombatUnitStatCheatController>(stage);
    Add<CombatLogCheatController>(stage);
    Add<CombatPerformanceCheatController>(stage);
}

// Defined here because the header only forward-declares CombatCheatController, and unique_ptr
// needs the complete type to delete it.
CombatCheatManager::~CombatCheatManager() = default;

void CombatCheatManager::Enable() {
    Larkhill::Metrics::Start("CombatCheatManager:Enable");
    _isEnabled = true;
    for (const auto& controller : _controllers)
        controller->RegisterCheatsToDebugMenu();
    _automationCombatController.Enable();
    Larkhill::Service<GameEventManager>().Broadcast(GameEvents::Cheats::EnteredCombatState);
    Larkhill::Metrics::End("CombatCheatManager:Enable");
}

void CombatCheatManager::Update() {
    // The flag is tested again for each controller, since an Update may end the stage and so lead
    // to Disable in the middle of the loop.
    for (const auto& controller : _controllers)
        if (_isEnabled) controller->Update();
}

void CombatCheatManager::Disable() {
    // Lets the cleanup run once per Enable. CombatVisualsCheatController, for example, empties its
    // optionals in Cleanup and would dereference an empty one the second time.
    if (!std::exchange(_isEnabled, false)) return;
    for (const auto& controller : _controllers) {
        // The commands go first, so that none can be called on a controller that has already been
        // cleaned up.
        DebugMenuRegistry::Instance().UnregisterAll(*controller);
        controller->Cleanup();
    }
    _automationCombatController.Cleanup();
    if (auto* events = Larkhill::FindService<GameEventManager>())
        events->Broadcast(GameEvents::Cheats::ExitedCombatState);
}

}  // namespace Tallow
