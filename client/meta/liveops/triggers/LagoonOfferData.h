#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

class JsonNode;

// Where in the game a trigger of the live-ops service belongs.
enum class PlacementLocation : int32_t {
    Invalid,
    AppLaunch,
    Map,
    Arena,
    Social,
    DailyDealRefresh,
    TeamManager,
    MovieTheater,
    PinataTimer,
    Breakout,
    BossmawTowerEnergy,
    PvpEnergy,
    GenericEnergy,
    StreetView,
    DevourTower,
    Lto,
    BattleEnd,
    ArenaDealRefresh
};
ENUM_NAMES(PlacementLocation, Invalid, AppLaunch, Map, Arena, Social, DailyDealRefresh, TeamManager,
           MovieTheater, PinataTimer, Breakout, BossmawTowerEnergy, PvpEnergy, GenericEnergy, StreetView,
           DevourTower, Lto, BattleEnd, ArenaDealRefresh)

// The kind of a live-ops action. Invalid also stands for a plain store offer, whose data names no kind.
enum class ServiceType : int32_t {
    InGameMessage,
    StaticInterstitial,
    ThirdPartyInterstitial,
    ThirdPartyAdProvider,
    ThirdPartyRewardedAutoPlay,
    InAppPurchase,
    DailyDealsRefresh,
    OneClickPurchase,
    Invalid
};
ENUM_NAMES(ServiceType, InGameMessage, StaticInterstitial, ThirdPartyInterstitial, ThirdPartyAdProvider,
           ThirdPartyRewardedAutoPlay, InAppPurchase, DailyDealsRefresh, OneClickPurchase, Invalid)

// The data of a live-ops action. Fields that are missing in its JSON are empty.
struct LagoonOfferData {
    // Reads the data from the JSON of an action. Never throws, not even if the JSON has an unexpected
    // structure.
    static LagoonOfferData Parse(const JsonNode& json);

    bool CostsAnAd() const { return CostType == "AdCost"; }

    Tallow::ServiceType ServiceType = ServiceType::Invalid;
    std::string CostType, CostAmount;
    std::string OfferAlias;  // the alias of a store offer
    // The type that the store offer must have. If this is nullopt, no store offer matches.
    std::optional<std::string> OfferType;
    std::string ImageURL, BgImageUrl;
    std::string AdUnitData;  // the ad unit of a video
    std::string Deeplink;
    std::string MilestoneName;
    std::string TriggerId, ActionId;
};

}  // namespace Tallow
