/*
 * Answers questions about an offer type by comparing its string with the types that the UI
 * database holds. Types() asks the database at each call, so no type is kept here. The policy
 * functions compare directly, while the IsOfferType functions go through PlaysRole, which also
 * reports a role whose type is blank in the database.
 */
#include "client/meta/store/data/StoreOfferTypeUtils.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/ui/database/UIDatabaseProvider.h"

namespace Tallow {

namespace {

// A blank `typeOfRole` matches nothing, not even a blank `offerType`. Without this check, an empty
// offer type would equal an undefined one and take on its role. `role` appears just in the log
// text.
bool PlaysRole(const std::string& offerType, const std::string& typeOfRole, const std::string& role) {
    if (!StringExtensions::IsNullOrWhiteSpace(typeOfRole)) return offerType == typeOfRole;
    TallowLog::Error(LogCategory::Store, "Offer type " + role + " is not serialized in scriptable object");
    return false;
}

}  // namespace

INJECT_FIELDS(StoreOfferTypeUtils, Larkhill::Object, _uiDatabaseProvider)

const SectionOfferTypes& StoreOfferTypeUtils::Types() const { return _uiDatabaseProvider->OfferTypes(); }

bool StoreOfferTypeUtils::ShouldConsiderSectionForBadging(const std::string& offerType) const {
    const SectionOfferTypes& types = Types();
    return offerType == types.DailyDealOfferType || offerType == types.LimitedTimeOfferType ||
           offerType == types.ClubDailyDealOfferType || offerType == types.GemsOfferType ||
           offerType == types.CoinsOfferType || offerType == types.PinataOfferType;
}

// The strings are copied into a new list at each call, so the result doesn't refer to the
// database's own data.
std::vector<std::string> StoreOfferTypeUtils::GetDefaultStoreSections() const {
    const SectionOfferTypes& types = Types();
    return {types.LimitedTimeOfferType,   types.DailyDealOfferType, types.ArenaOfferType,
            types.ClubDailyDealOfferType, types.CoinsOfferType,     types.GemsOfferType};
}

bool StoreOfferTypeUtils::IsLocalNotificationEnabled(const std::string& offerType) const {
    return offerType == Types().DailyDealOfferType;
}

bool StoreOfferTypeUtils::IsPurchaseConfirmationRequired(const std::string& offerType) const {
    return offerType == Types().LimitedTimeOfferType || offerType == Types().GemsOfferType;
}

bool StoreOfferTypeUtils::IsEligibleForCarousel(const std::string& offerType) const {
    return offerType == Types().LimitedTimeOfferType;
}

// Works by exclusion: a type that the database doesn't know is eligible too. StoreViewStateManager
// asks this when it collects fingerprints and skips the sections that are not eligible.
bool StoreOfferTypeUtils::IsEligibleForPersistedFingerprint(const std::string& offerType) const {
    return offerType != Types().DailyDealRefreshOfferType;
}

bool StoreOfferTypeUtils::IsOfferTypeDailyDeal(const std::string& offerType) const {
    return PlaysRole(offerType, Types().DailyDealOfferType, "DailyDeal");
}

bool StoreOfferTypeUtils::IsOfferTypeLimitedTimeOffer(const std::string& offerType) const {
    return PlaysRole(offerType, Types().LimitedTimeOfferType, "LimitedTime");
}

bool StoreOfferTypeUtils::IsOfferTypeMovieTheater(const std::string& offerType) const {
    return PlaysRole(offerType, Types().MovieTheaterOfferType, "MovieTheater");
}

bool StoreOfferTypeUtils::IsOfferTypeCoins(const std::string& offerType) const {
    return PlaysRole(offerType, Types().CoinsOfferType, "Gold");
}

bool StoreOfferTypeUtils::IsOfferTypeGems(const std::string& offerType) const {
    return PlaysRole(offerType, Types().GemsOfferType, "Gems");
}

bool StoreOfferTypeUtils::IsOfferTypePinata(const std::string& offerType) const {
    return PlaysRole(offerType, Types().PinataOfferType, "Pinata");
}

}  // namespace Tallow
