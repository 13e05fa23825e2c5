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

// What kind of action it is. A plain offer of the store has none, which is Invalid.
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

// What an action asks of the game. What its data leaves out is empty.
struct LagoonOfferData {
    // Whatever the data is, it throws nothing.
    static LagoonOfferData Parse(const JsonNode& json);

    bool CostsAnAd() const { return CostType == "AdCost"; }

    Tallow::ServiceType ServiceType = ServiceType::Invalid;
    std::string CostType, CostAmount;
    std::string OfferAlias;                // of the store
    std::optional<std::string> OfferType;  // none matches only an offer that the store does not have
    std::string ImageURL, BgImageUrl;
    std::string AdUnitData;  // the ad unit of a video
    std::string Deeplink;
    std::string MilestoneName;
    std::string TriggerId, ActionId;
};

}  // namespace Tallow
