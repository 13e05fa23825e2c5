#include "client/combat/session/end/FtueBattleStrategy.h"

#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/tutorial/progress/TutorialStateTracker.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(FtueBattleStrategy, Larkhill::Object, _battleApi, _gameStateController, _navigationService)

void FtueBattleStrategy::StartStage(const std::string& battleId, BattleType, Larkhill::Callback<> completed,
                                    Larkhill::Callback<> error) {
    _battleApi->StartBattle(battleId, std::move(completed), std::move(error));
}

void FtueBattleStrategy::ReportEndOfCombat(EndCombatCause cause, const BattleApiData& data,
                                           Larkhill::Callback<> completed) {
    if (IsOnboardingLost(cause))
        completed();
    else if (cause == EndCombatCause::Won)
        _battleApi->WinBattle(data, std::move(completed));
    else
        _battleApi->LoseBattle(data, std::move(completed));
}

void FtueBattleStrategy::StartEndOfCombatFlow(EndCombatCause cause) {
    if (IsOnboardingLost(cause))
        _gameStateController->TransitionTo(TallowGameStateId::OnboardingCombat);
    else
        _navigationService->HandleNavigationRequest("start_end_of_combat_skirmish");
}

bool FtueBattleStrategy::IsOnboardingLost(EndCombatCause cause) {
    const bool isLost = cause == EndCombatCause::Lost || cause == EndCombatCause::Quit;
    return isLost && TutorialStateTracker::IsOnboardingCombat();
}

INJECT_FIELDS(AbandonCurrentBattleWarningController, Larkhill::Object, _popups)

void AbandonCurrentBattleWarningController::AskConsentToAbandonActiveBattle(Larkhill::Action<> onAbandon,
                                                                            Larkhill::Action<> onCancel) {
    _popups->ActivateGenericMessageBox(
        {.Title = "ABANDON_SKIRMISH_DIALOG_TITLE", .Message = "ABANDON_SKIRMISH_DIALOG_MESSAGE"},
        IUIPopupService::Options{{.ButtonText = "ABANDON_SKIRMISH_CONFIRM",
                                  .ButtonCallback = std::move(onAbandon),
                                  .IsLoss = true},
                                 {"GENERIC_CANCEL", std::move(onCancel), true}});
}

}  // namespace Tallow
