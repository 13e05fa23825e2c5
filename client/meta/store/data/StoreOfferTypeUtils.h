#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class UIDatabaseProvider;
struct SectionOfferTypes;

// Tells how the store treats the offers of each type, for example whether a purchase has to be confirmed. The
// UI database defines the types.
class StoreOfferTypeUtils final : public Larkhill::Object {
    INJECTABLE();

  public:
    bool ShouldConsiderSectionForBadging(const std::string& offerType) const;
    bool IsLocalNotificationEnabled(const std::string& offerType) const;
    bool IsPurchaseConfirmationRequired(const std::string& offerType) const;
    bool IsEligibleForCarousel(const std::string& offerType) const;
    bool IsEligibleForPersistedFingerprint(const std::string& offerType) const;
    // Returns the sections for which the store's screen has a model even if they have no offers.
    std::vector<std::string> GetDefaultStoreSections() const;

    // These functions compare `offerType` with a type that the UI database defines. If the database doesn't
    // define that type, they log an error.
    bool IsOfferTypeDailyDeal(const std::string& offerType) const;
    bool IsOfferTypeLimitedTimeOffer(const std::string& offerType) const;
    bool IsOfferTypeMovieTheater(const std::string& offerType) const;
    bool IsOfferTypeCoins(const std::string& offerType) const;
    bool IsOfferTypeGems(const std::string& offerType) const;
    bool IsOfferTypePinata(const std::string& offerType) const;

  private:
    const SectionOfferTypes& Types() const;

    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
};

}  // namespace Tallow
