#include <gmock/gmock.h>

#include "client/meta/liveops/lagoon/LagoonOfferData.h"
#include "client/meta/liveops/lagoon/LagoonSegmentationUtils.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "shared/dto/ClientVariablesDTO.proto.h"

namespace Tallow {
namespace {

LagoonOfferData OfferOf(std::string_view json) { return LagoonOfferData::Parse(JsonNode::Parse(json)); }

TEST(LagoonOffer, IsReadFromTheActionsData) {
    const LagoonOfferData offer = OfferOf(R"({"name": " - Spring - B",
        "attributes": {"serviceType": "DailyDealsRefresh", "offerAlias": "a", "offerType": "", "costType": "AdCost", "costAmount": 7, "deeplink": "d"},
        "render": [{"type": "IMAGE", "name": "image", "value": "first"}, {"type": "IMAGE", "name": "image", "value": "later"},
                   {"type": "IMAGE", "name": "image"}, {"type": "TEXT", "name": "image", "value": "text"},
                   {"type": "IMAGE", "name": "backgroundImage", "value": "back"}]})");
    EXPECT_EQ(offer.ServiceType, ServiceType::DailyDealsRefresh);
    EXPECT_EQ(offer.OfferType, "");
    EXPECT_THAT((std::vector{offer.MilestoneName, offer.OfferAlias, offer.AdUnitData, offer.Deeplink,
                             offer.ImageURL, offer.BgImageUrl}),
                testing::ElementsAre("Spring", "a", "7", "d", "later", "back"));

    EXPECT_EQ(
        OfferOf(R"({"attributes": {"costType": "AdCost", "costAmount": "7", "unitId": "u"}})").AdUnitData,
        "u");
    EXPECT_EQ(OfferOf(R"({"attributes": {"costType": "Gems", "costAmount": "7"}})").AdUnitData, "");
}

TEST(LagoonOffer, IsEmptyForDataOfAnyWrongShape) {
    for (const char* json :
         {"", "7", "[]", "{}", R"({"name": {}, "attributes": [1], "render": {"type": "IMAGE"}})",
          R"({"attributes": {"serviceType": 3, "offerAlias": []}, "render": [null, 4, []]})",
          R"({"attributes": {"serviceType": "staticinterstitial"}})"}) {
        const LagoonOfferData offer = OfferOf(json);
        EXPECT_EQ(offer.ServiceType, ServiceType::Invalid) << json;
        EXPECT_EQ(offer.MilestoneName + offer.OfferAlias + offer.ImageURL, "") << json;
        EXPECT_FALSE(offer.OfferType) << json;
    }
}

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
