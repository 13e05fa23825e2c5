#pragma once

#include "client/ui/core/ModelBase.h"

class RewardDefinitionNova;

namespace Tallow {

class GameDataModelProvider;

// The ids of the texts that name rewards.
namespace RewardAliasNames {
inline constexpr std::string_view Coins = "reward_coins";
inline std::string GetBoostRewardAlias(const std::string& boostAlias) { return "reward_boost_" + boostAlias; }
}  // namespace RewardAliasNames

// The model of one reward in a list: "RewardAlias", "Icon" and "Quantity".
class SimpleRewardModel final : public TallowModelBase {
  public:
    // Creates the model of a reward. Returns null if the reward is neither coins nor a boost. For an unknown
    // boost, alias and icon are empty.
    static ModelRef<SimpleRewardModel> Of(const RewardDefinitionNova& reward,
                                          const GameDataModelProvider& units);

    SimpleRewardModel(std::string_view name, std::string_view alias, std::string_view icon, int32_t amount);
};

}  // namespace Tallow
