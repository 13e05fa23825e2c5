/*
 * Checks LagoonOfferData::Parse with a full action, with small ones that vary the source of the ad
 * unit, and with malformed input that has to give an empty offer.
 */
#include <gmock/gmock.h>

#include "client/meta/liveops/triggers/LagoonOfferData.h"
#include "client/sdkbridge/core/JsonNode.h"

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
    // The type is present but empty, which must not turn into nullopt.
    EXPECT_EQ(offer.OfferType, "");
    // The name loses its leading separator, and the number 7 is read as the text "7". "later"
    // replaces "first", while the image without a value and the TEXT item are ignored.
    EXPECT_THAT((std::vector{offer.MilestoneName, offer.OfferAlias, offer.AdUnitData, offer.Deeplink,
                             offer.ImageURL, offer.BgImageUrl}),
                testing::ElementsAre("Spring", "a", "7", "d", "later", "back"));

    // The unit id takes precedence over the cost amount.
    EXPECT_EQ(
        OfferOf(R"({"attributes": {"costType": "AdCost", "costAmount": "7", "unitId": "u"}})").AdUnitData,
        "u");
    // The amount names an ad unit only if the cost type is "AdCost".
    EXPECT_EQ(OfferOf(R"({"attributes": {"costType": "Gems", "costAmount": "7"}})").AdUnitData, "");
}

TEST(LagoonOffer, IsEmptyForDataOfAnyWrongShape) {
    // Covers input that isn't an object, fields of the wrong type, and a service type whose letter
    // case differs from the enum's name.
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

}  // namespace
}  // namespace Tallow
