#pragma once

#include "client/combat/definition/EndCombatCause.h"
#include "client/foundation/events/Event.h"
#include "client/ui/core/UIHold.h"

namespace Tallow {

class BattleDataController;
class BattleDomainController;
class CombatGuiModel;
class CombatSceneStateContext;
class CoreSimWrapper;
class WaitForNetworkScreenController;

// Sums up, saves and reports the end of one battle while the waiting screen is shown.
class CombatGameEndReporter final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> OnReportGameEndComplete;

    CombatGameEndReporter(CombatSceneStateContext& context, CoreSimWrapper& coreSim)
        : _context(context), _coreSim(coreSim) {}

    void ReportGameEnd(EndCombatCause cause);
    void Stop() { _networkSpinner = {}; }

  private:
    void OnReported();

    BattleDomainController* _battleDomainController = nullptr;
    CombatGuiModel* _combatModel = nullptr;
    BattleDataController* _battleDataController = nullptr;
    WaitForNetworkScreenController* _waitForNetworkScreenController = nullptr;

    CombatSceneStateContext& _context;
    CoreSimWrapper& _coreSim;
    UIHold _networkSpinner;
};

}  // namespace Tallow
