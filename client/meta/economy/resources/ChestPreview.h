/*
 * Holds plain data that describes what a chest may contain: seeds by rarity, seeds of given
 * plants, and currencies.
 */
#pragma once

#include "client/meta/economy/costs/CurrencyModels.h"
#include "client/meta/economy/items/ItemTypes.h"

namespace Tallow {

// An untouched entry has the range 0 to 0 and an Invalid rarity.
struct ChestSeedRewardRangeInfo {
    int64_t MinAmount = 0, MaxAmount = 0;
    float PercentChanceForAdditionalSeed = 0;
    Rarity SeedRarity = Rarity::Invalid;
};

struct ChestGuaranteedSeedRewardRangeInfo : ChestSeedRewardRangeInfo {
    std::string PlantNameLocId, PlantIcon;
};

struct ChestPossibleCurrencyRangeRewardInfo {
    CurrencyRangeInfo CurrencyRange;
    float PercentChance = 0;
};

// The possible contents of a chest. By default there are none.
struct ChestPreviewDataInfo {
    static constexpr std::string_view EmptyGuaranteedSeedRewardPlantId = "None";
    static constexpr std::string_view EmptySeedRewardPoolId = "None";
    static constexpr std::string_view EmptyCurrencyRewardId = "None";

    int32_t ChestLevel = 0, TotalSeedsAwarded = 0;
    // Kept apart from PossibleSeedRewards because that vector stores the base type by value and
    // would cut off PlantNameLocId and PlantIcon.
    std::vector<ChestGuaranteedSeedRewardRangeInfo> GuaranteedSeedRewards;
    std::vector<ChestSeedRewardRangeInfo> PossibleSeedRewards;
    std::vector<ChestPossibleCurrencyRangeRewardInfo> PossibleCurrencyRewards;
};

}  // namespace Tallow
