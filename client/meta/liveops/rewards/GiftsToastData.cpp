#include "client/meta/liveops/rewards/GiftsToastData.h"

#include "client/meta/liveops/rewards/SimpleRewardModel.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

void GiftsToastData::Add(const RewardDefinitionNova& reward) {
    for (RewardDefinitionNova& line : _rewards) {
        if (reward.HasCoins() && line.HasCoins())
            return line.MutableCoins()->SetCount(line.Coins().Count() + reward.Coins().Count());
        if (reward.HasBoost() && line.HasBoost() && reward.Boost().PlantId() == line.Boost().PlantId())
            return line.MutableBoost()->SetCount(line.Boost().Count() + reward.Boost().Count());
    }
    _rewards.push_back(reward);
}

ModelRef<ToastModel> GiftsToastData::CreateModel(const ToastInfo& toast) const {
    auto model = NewModel<ToastModel>(toast);
    auto gifts = model->AddModel(ListModelCollection::Create("Gifts"));
    for (const RewardDefinitionNova& reward : _rewards)
        if (auto line = SimpleRewardModel::Of(reward, _units)) gifts->Add(line);
    return model;
}

}  // namespace Tallow
