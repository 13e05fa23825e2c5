#include "client/meta/liveops/rewards/SimpleRewardModel.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/gameassets/AssetNames.h"
#include "client/FakeServerPersistence.proto.h"
#include "client/ui/binders/ImageModels.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

ModelRef<SimpleRewardModel> SimpleRewardModel::Of(const RewardDefinitionNova& reward,
                                                  const GameDataModelProvider& units) {
    if (reward.HasCoins()) {
        return NewModel<SimpleRewardModel>("", RewardAliasNames::Coins, "atlas.currencies.icon_singleCoin",
                                           reward.Coins().Count());
    }
    if (!reward.HasBoost()) return nullptr;
    const UnitDefinition* boost = units.FindUnit(reward.Boost().PlantId());
    if (!boost) return NewModel<SimpleRewardModel>("", "", "", reward.Boost().Count());
    return NewModel<SimpleRewardModel>("", RewardAliasNames::GetBoostRewardAlias(boost->Alias()),
                                       SpriteAtlasPaths::GetIconForBoost(boost->Alias()),
                                       reward.Boost().Count());
}

SimpleRewardModel::SimpleRewardModel(std::string_view name, std::string_view alias, std::string_view icon,
                                     int32_t amount)
    : TallowModelBase(name) {
    AddModel(StringModel::Create("RewardAlias", alias));
    AddModel(SimpleImageModel::Create("Icon", icon));
    AddModel(IntModel::Create("Quantity", amount));
}

}  // namespace Tallow
