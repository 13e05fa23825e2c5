#pragma once

#include "client/combat/hud/end/BattleDomainController.h"
#include "client/foundation/events/Action.h"

namespace Tallow {

class GameStateController;
class INavigationService;
class IUIPopupService;

// A server that books skirmishes. The game has none.
class IBattleApi {
  public:
    virtual void StartBattle(const std::string& battleId, Larkhill::Callback<> completed,
                             Larkhill::Callback<> error) = 0;
    virtual void WinBattle(const BattleApiData& data, Larkhill::Callback<> completed) = 0;
    virtual void LoseBattle(const BattleApiData& data, Larkhill::Callback<> completed) = 0;
};

// Books the first battles with that server. Who loses at level 0 is not reported, and begins anew.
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
