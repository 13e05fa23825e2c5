#include <gmock/gmock.h>

#include "client/foundation/log/Log_testing.h"
#include "client/meta/economy/resources/ChestPreview.h"
#include "client/meta/economy/resources/InventoryResourceUtils.h"
#include "client/meta/economy/resources/RewardEnumMappers.h"
#include "client/meta/economy/resources/RewardInfo.h"
#include "shared/meta/Rewards.proto.h"

namespace Tallow {
namespace {

namespace Utils = InventoryResourceUtils;
using ResourceNames = ClientTest;

static_assert(int(RewardEnumMappers::RewardDefinitionType::ArenaDealRefresh) ==
              RewardDefinition::kArenaDealRefresh);
static_assert(int(RewardEnumMappers::RewardCauseType::MovieTheaterSpin) == RewardCause::kMovieTheaterSpin);
static_assert(int(RewardEnumMappers::RewardCauseType::ClaimGenerator) == RewardCause::kClaimGenerator);

TEST_F(ResourceNames, TellWhatARewardIs) {
    const std::tuple<InventoryResourceId, RewardType, bool> cases[] = {
        {{::CurrencyAlias, "seed"}, RewardType::Currency, true},
        {{::CurrencyAlias, "AdEarned"}, RewardType::Currency, false},
        {{::ItemAlias, "AdEarned"}, RewardType::Unknown, true},
        {{::ItemId, "BigSeeds"}, RewardType::Seed, true},
        {{::ItemAlias, "Seed_PINATA"}, RewardType::Pinata, true},
        {{::ItemMeta, "seed"}, RewardType::Unknown, true},
    };
    for (const auto& [id, type, isShown] : cases) {
        const RewardInfo reward(id, 30, 100);
        EXPECT_EQ(reward.Type, type) << id.Value;
        EXPECT_EQ(Utils::HasViewableRewards(reward), isShown) << id.Value;
        EXPECT_EQ(reward.InitialBalance, 70);
    }
    EXPECT_EQ(Utils::GetPlantAliasFromSeedItemAlias("Burrbow_SEED"), "Burrbow");
    EXPECT_EQ(Utils::GetPlantAliasFromSeedItemAlias("seed_burrbow"), std::nullopt);
}

TEST_F(ResourceNames, SplitAPackAtTheLastLevelInItsName) {
    for (const auto& [pack, alias, level] : {std::tuple{"pinata_rare_level12", "pinata_rare_", 12},
                                             {"level_LEVEL 3", "level_", 3},
                                             {"a_level", "a_", -1},
                                             {"pinata", "", -1}}) {
        EXPECT_EQ(Utils::GetPinataAliasFromPackDefinition(pack), alias);
        EXPECT_EQ(Utils::GetPinataLevelFromPackDefinition(pack), level);
    }
}

TEST_F(ResourceNames, APaymentLeavesOutWhatIsFree) {
    struct Cost : CostInfo {
        Cost(CostType type, float value) : CostInfo(type, value, "Gems", "", nullptr) {}
    };
    const auto payment = Utils::ConvertToInventoryResources(std::vector<CostInfoPtr>{
        std::make_shared<Cost>(CostType::Free, 0), std::make_shared<Cost>(CostType::Currency, 12.5f)});
    ASSERT_EQ(payment.size(), 1);
    EXPECT_EQ(payment[0].ShortDebugString(), R"(Type: CurrencyAlias Value: "Gems" Quantity: 12)");
}

TEST_F(ResourceNames, RewardsAreSortedByKindAndThenByQuantity) {
    using enum RewardType;
    const RewardInfo pinata({::ItemAlias, "p"}, 1, Pinata), many({::ItemAlias, "s"}, 5, Seed),
        few({::ItemAlias, "s"}, 2, Seed), gems({::CurrencyAlias, "g"}, 100), pool({}, 1, Pool);
    std::vector<const RewardInfo*> rewards = {nullptr, &pinata, &many, &gems, &few};
    std::ranges::sort(rewards,
                      [](auto* left, auto* right) { return RewardInfoComparer::Compare(left, right) < 0; });
    EXPECT_THAT(rewards, testing::ElementsAre(&gems, &few, &many, &pinata, nullptr));
    EXPECT_LT(RewardInfoComparer::Compare(&pool, &gems), 0);
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre("Unsupported reward order."));
    EXPECT_EQ(NewModel<RewardModel>("", "atlas.ui.gem", 5, RewardViewType::Seed)
                  ->GetAllModels(false)
                  .at(1)
                  ->Cast<LongModel>()
                  ->AsLong(),
              5);
}

}  // namespace
}  // namespace Tallow
