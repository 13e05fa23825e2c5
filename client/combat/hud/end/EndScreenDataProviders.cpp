#include "client/combat/hud/end/PostCombatRewardFlowController.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/gameflow/landing/GameLandingModel.h"
#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/liveops/events/EventController.h"
#include "client/meta/liveops/rewards/RewardSequenceController.h"
#include "client/meta/progression/TrackController.h"
#include "client/persistence/records/WinStreakDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the data of the screens after a win and after a loss, and handles the buttons that leave them.
class EndCombatFlowDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _gameEvents, _trackController, _rewardFlow, _navigation, _eventController,
               _rewardSequence, _gameLandingModel, _combatModel);
    using Self = EndCombatFlowDataProvider;

    void Initialize() override {
        AddModel(IntModel::Create("CoinsAwarded", _rewardFlow->CoinRewards()));
        // One star for the win, and one for each mower that is left. The screen shows at most three.
        AddModel(IntModel::Create("StarsEarned",
                                  1 + _combatModel->CombatGuiData->InstantDefensePlantGuiData.Charges));
        AddModel(BoolModel::Create("ShowProgressOnFailurePrompt",
                                   _trackController->ShowSkipCurrentLevelOnLossPrompt()));
        // The label of the button that leaves the screen. It depends on where the button leads.
        AddModel(StringModel::Create(
            "LossReturnText", _gameLandingModel->ReplayedBattle ? "LEVELS_TITLE" : "LOSE_RETURN", true));
        AddActionListener<&Self::ReturnToHub>("ReturnToMainMenu", this);
        AddActionListener<&Self::CompleteBattleRewards>("CompleteBattleRewards", this);
        AddActionListener<&Self::ReturnToHub>("CompleteEventRewards", this);
        AddActionListener<&Self::SkipToNextLevel>("SkipToNextLevel", this);
    }

    void CompleteBattleRewards() {
        _rewardFlow->ClaimRewards();
        if (!_eventController->HasEventRewards()) return ReturnToHub();
        _rewardSequence->SetRewardMomentToShow(_eventController->GetEventRewards().front());
        _navigation->HandleNavigationRequest("show_event_rewards");
    }

    void SkipToNextLevel() {
        if (!_isLeaving) _trackController->RegisterLevelComplete(EndCombatCause::Won);
        ReturnToHub();
    }

    void ReturnToHub() {
        _isLeaving = true;
        _gameEvents->Broadcast(GameEvents::Combat::ReturnToGameHubFromEndCombatTapped);
    }

    GameEventManager* _gameEvents = nullptr;
    TrackController* _trackController = nullptr;
    PostCombatRewardFlowController* _rewardFlow = nullptr;
    INavigationService* _navigation = nullptr;
    EventController* _eventController = nullptr;
    RewardSequenceController* _rewardSequence = nullptr;
    const GameLandingModel* _gameLandingModel = nullptr;
    const CombatGuiModel* _combatModel = nullptr;
    // True once the player has tapped a button that leads to the hub. A second tap on "SkipToNextLevel" then
    // does not skip another level.
    bool _isLeaving = false;
};
AUTHORED(EndCombatFlowDataProvider, UIDataProviderBase);

class WinStreakDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _winStreakDataManager);

    void Initialize() override {
        _streak = AddModel(IntModel::Create("CurrentWinStreak", _winStreakDataManager->WinStreak()));
        AddModel(IntModel::Create("MinWinsToShowStreak", 2));
        Subscribe<&WinStreakDataProvider::UpdateWinStreak>(_winStreakDataManager->WinStreakUpdated, this);
    }

    void UpdateWinStreak() { _streak->SetValue(_winStreakDataManager->WinStreak()); }

    IWinStreakDataManager* _winStreakDataManager = nullptr;
    ModelRef<IntModel> _streak;
};
AUTHORED(WinStreakDataProvider, UIDataProviderBase);

// Provides the data of the screen that offers to continue for coins when a zombie has reached the house. The
// battle itself deducts the coins.
class PointOfLossDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _gameEvents, _coinConfig, _inventory);
    using Self = PointOfLossDataProvider;

    void Initialize() override {
        AddModel(IntModel::Create("ContinueCost", _coinConfig->PointOfLossContinueCost()));
        _hasEnoughCoins = AddModel(BoolModel::Create("HasEnoughCoinToContinue"));
        OnInventoryUpdated();
        Subscribe<&Self::OnInventoryUpdated>(_inventory->InventoryUpdated, this);
        AddActionListener<&Self::HandleContinue>("point_of_loss_continue", this);
        AddActionListener<&Self::HandleQuit>("point_of_loss_quit", this);
    }

    void OnInventoryUpdated() {
        _hasEnoughCoins->SetValue(_inventory->Coins() >= _coinConfig->PointOfLossContinueCost());
    }
    void HandleContinue() { _gameEvents->Broadcast(GameEvents::PointOfLoss::Continue); }
    void HandleQuit() { _gameEvents->Broadcast(GameEvents::PointOfLoss::Quit); }

    GameEventManager* _gameEvents = nullptr;
    ICoinConfigDefinitionProvider* _coinConfig = nullptr;
    IPlayerInventoryDataManager* _inventory = nullptr;
    ModelRef<BoolModel> _hasEnoughCoins;
};
AUTHORED(PointOfLossDataProvider, UIDataProviderBase);

}  // namespace Tallow
