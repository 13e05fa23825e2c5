#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/meta/liveops/rewards/RewardsApi.h"
#include "client/meta/liveops/rewards/RewardSequenceController.h"
#include "client/meta/liveops/rewards/SimpleRewardModel.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the rewards for the reward screen, and claims them. They belong to one reward moment, which holds
// what the player has earned at one time, for example by winning a battle.
class RewardSequenceDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _sequence, _gameData, _rewardsApi);

    void Initialize() override {
        _currentRewards = AddModel(ListModelCollection::Create("CurrentRewards"));
        AddActionListener<&RewardSequenceDataProvider::ClaimCurrentRewards>("ClaimCurrentRewards", this);
        Subscribe<&RewardSequenceDataProvider::UpdateRewardModels>(_sequence->RewardMomentToShowUpdated,
                                                                   this);
        UpdateRewardModels();
    }

    void UpdateRewardModels() {
        _currentRewards->Clear();
        const auto& shown = _sequence->RewardMomentToShow();
        if (!shown) return;
        for (const RewardDefinitionNova& reward : shown->RewardMoment.Contents().Rewards())
            if (auto line = SimpleRewardModel::Of(reward, *_gameData)) _currentRewards->Add(line);
    }

    void ClaimCurrentRewards() {
        if (const auto& shown = _sequence->RewardMomentToShow())
            _rewardsApi->ClaimRewardMoment(shown->RewardMoment.Id());
    }

    RewardSequenceController* _sequence = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    RewardsApi* _rewardsApi = nullptr;
    ModelRef<ListModelCollection> _currentRewards;
};
AUTHORED(RewardSequenceDataProvider, UIDataProviderBase);

}  // namespace Tallow
