#pragma once

#include <memory>
#include <vector>

#include "client/diagnostics/automation/Automation.h"

namespace Tallow {

struct BattleMessageGuiData;
struct CheatedStage;
class CombatCheatController;

// Owns the cheats of one stage. Disable removes their commands from the menu, and stops whatever they still
// load or run.
class CombatCheatManager {
  public:
    CombatCheatManager(CheatedStage stage, BattleMessageGuiData& messageChoices);
    ~CombatCheatManager();

    void Enable();
    void Update();
    void Disable();

  private:
    template <class Controller, class... Arguments>
    void Add(Arguments&&... arguments);

    std::vector<std::unique_ptr<CombatCheatController>> _controllers;
    NullAutomationCombatController _automationCombatController;
    bool _isEnabled = false;
};

}  // namespace Tallow
