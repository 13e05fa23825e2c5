#include <gmock/gmock.h>

#include "client/meta/liveops/lagoon/LagoonSegmentationUtils.h"
#include "shared/dto/ClientVariablesDTO.proto.h"

namespace Tallow {
namespace {

TEST(LagoonSegmentation, ConvertsTheServersVariablesToTexts) {
    ClientVariables variables;
    variables.SetMaxSingleSpend(4.99f);
    variables.SetPvpLeagueTier(3);
    variables.SetMilestoneEventRewardsRecentlyClaimed(true);
    *variables.MutableUnlockedAndUpgradedPlants()->Add() = "sixteen_letters_one";
    *variables.MutableUnlockedAndNotUpgradedPlants()->Add() = "sixteen_letters_two";
    *variables.MutableUnlockedAndNotUpgradedPlants()->Add() = "burr";
    KestrelTextMap map = LagoonSegmentationUtils::VariablesOf(variables);
    for (const auto& [key, value] : {std::pair{"MaxSingleSpend", "4.99"},
                                     {"AvgTicketSize", "0"},
                                     {"LeaguePvP", "3"},
                                     {"MilestoneEventRewardsRecentlyClaimed", "1"},
                                     {"LvUpsixteen_letters_", "1"},
                                     {"LvUpburr", "0"}})
        EXPECT_EQ(map[key], value) << key;

    for (const auto& [version, told] : {std::pair{"1.0.15", "1.0"}, {"1.2", "1.2"}, {"7", "7"}, {"", ""}})
        EXPECT_EQ(LagoonSegmentationUtils::GetClientVersionAsSegmentationVariable(version), told);
}

}  // namespace
}  // namespace Tallow
