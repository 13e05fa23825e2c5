#include "client/combat/skirmish/CrossDeviceBattleController.h"

#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/skirmish/SkirmishInfo.h"
#include "client/combat/skirmish/SkirmishStarters.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {

INJECT_FIELDS(CrossDeviceBattleController, Larkhill::Object, _battleDataManager, _battleDataController,
              _configProvider, _inputBlocker, _popups)

bool CrossDeviceBattleController::WasStartedOnAnotherDevice(const SkirmishInfo& skirmish) const {
    return skirmish.IsInProgress && skirmish.CurrentStage >= 2 &&
           !_battleDataManager->GetBattleState(skirmish.InstanceId);
}

void CrossDeviceBattleController::AskToAbandon(const SkirmishInfo& skirmish, Abandoned onAbandoned,
                                               Larkhill::Action<> onCancel) {
    _popups->ActivateGenericMessageBox(
        {.Title = "SKIRMISH_NO_SAVE_STATE_TITLE", .Message = "SKIRMISH_NO_SAVE_STATE_MESSAGE"},
        IUIPopupService::Options{
            {.ButtonText = "ABANDON_SKIRMISH_CONFIRM",
             .ButtonCallback = {this, [this, skirmish, onAbandoned] { Abandon(skirmish, onAbandoned); }},
             .IsLoss = true},
            {"GENERIC_CANCEL", std::move(onCancel), true}});
}

void CrossDeviceBattleController::Abandon(const SkirmishInfo& skirmish, const Abandoned& onAbandoned) {
    const UIHold block = _inputBlocker->Hold("CrossDeviceBattleController");
    _battleDataController->EndCombatConfig = EndCombatConfig{.Result = EndCombatResult::Abandoned};
    const std::shared_ptr<StartCombatConfig> config = _configProvider->CreateStartCombatConfig(skirmish);
    _battleDataManager->SetActiveBattle(config);
    // Do the same as for a battle on this device: save its state, and clear it at the end.
    _battleDataManager->SaveBattleState(config->GameInitState);
    _battleDataManager->ClearBattleState(skirmish.InstanceId);
    onAbandoned(skirmish.InstanceId);
}

}  // namespace Tallow
