/*
 * Reads the JSON of a live-ops action into a LagoonOfferData, taking the values from its name, its
 * attributes and its list of render items.
 */
#include "client/meta/liveops/triggers/LagoonOfferData.h"

#include "client/foundation/util/EnumUtil.h"
#include "client/sdkbridge/core/JsonNode.h"

namespace Tallow {

namespace {

// Returns "Spring sale" for "Spring sale - variant B".
std::string FirstPieceOf(std::string_view name) {
    constexpr std::string_view kSeparator = " - ";
    // Without this loop, " - Spring - B" would give an empty piece; with it, the result is
    // "Spring". A name without a separator is returned whole.
    while (name.starts_with(kSeparator))
        name.remove_prefix(kSeparator.size());
    return std::string(name.substr(0, name.find(kSeparator)));
}

}  // namespace

LagoonOfferData LagoonOfferData::Parse(const JsonNode& json) {
    LagoonOfferData offer;
    offer.MilestoneName = FirstPieceOf(json["name"].Value());

    const JsonNode& attributes = json["attributes"];
    offer.ServiceType = Larkhill::EnumUtil::Parse(attributes["serviceType"].Value(), ServiceType::Invalid);
    offer.OfferAlias = attributes["offerAlias"].Value();
    // Keeps a missing type (nullopt) distinct from one that is present but empty.
    if (!attributes["offerType"].IsNull()) offer.OfferType = attributes["offerType"].Value();
    offer.CostType = attributes["costType"].Value();
    offer.CostAmount = attributes["costAmount"].Value();
    // For an ad, the cost amount names the ad unit, but an explicit "unitId" on the next line
    // overrides it.
    if (offer.CostsAnAd()) offer.AdUnitData = offer.CostAmount;
    if (!attributes["unitId"].IsNull()) offer.AdUnitData = attributes["unitId"].Value();
    offer.Deeplink = attributes["deeplink"].Value();

    for (const JsonNode& item : json["render"].Elements()) {
        if (item["type"].Value() != "IMAGE" || item["value"].IsNull()) continue;
        // If several images have this name, the last one with a value wins.
        if (item["name"].Value() == "image") offer.ImageURL = item["value"].Value();
        if (item["name"].Value() == "backgroundImage") offer.BgImageUrl = item["value"].Value();
    }
    return offer;
}

}  // namespace Tallow
