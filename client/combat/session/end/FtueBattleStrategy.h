#pragma once

#include "client/combat/session/end/BattleDomainController.h"
#include "client/foundation/events/Action.h"

namespace Tallow {

class GameStateController;
class INavigationService;
class IUIPopupService;

// The interface of a server that records skirmishes. The game has no implementation of it.
class IBattleApi {
  public:
    virtual void StartBattle(const std::string& battleId, Larkhill::Callback<> completed,
                             Larkhill::Callback<> error) = 0;
    virtual void WinBattle(const BattleApiData& data, Larkhill::Callback<> completed) = 0;
    virtual void LoseBattle(const BattleApiData& data, Larkhill::Callback<> completed) = 0;
};

// Reports the first battles to IBattleApi. A lost onboarding battle is not reported, and starts again.
class FtueBattleStrategy final : public Larkhill::Object, public IBattleStrategy {
    INJECTABLE();

  public:
    void StartStage(const std::string& battleId, BattleType, Larkhill::Callback<> completed,
                    Larkhill::Callback<> error) override;
    void ReportEndOfCombat(EndCombatCause cause, const BattleApiData& data,
                           Larkhill::Callback<> completed) override;
    void StartEndOfCombatFlow(EndCombatCause cause) override;
    void TryClaimEndOfBattleRewards(Larkhill::Callback<> callback) override { callback(); }

  private:
    static bool IsOnboardingLost(EndCombatCause cause);

    Larkhill::Provider<IBattleApi> _battleApi;
    GameStateController* _gameStateController = nullptr;
    INavigationService* _navigationService = nullptr;
};

class AbandonCurrentBattleWarningController final : public Larkhill::Object {
    INJECTABLE();

  public:
    void AskConsentToAbandonActiveBattle(Larkhill::Action<> onAbandon, Larkhill::Action<> onCancel);

  private:
    IUIPopupService* _popups = nullptr;
};

}  // namespace Tallow
