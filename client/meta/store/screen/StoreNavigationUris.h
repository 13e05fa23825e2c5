#pragma once

#include <string>

// Builds deeplinks to the store.
namespace Tallow::StoreNavigationUris {

enum class StoreSection { DailyDeals, Club, Coins, Gems, Pinata, Lto, DudiVevedor, Arena };

inline constexpr const char* SelectOfferEventName = "select_offer";

std::string GoToStore();
std::string GetGoToStoreSectionAction(StoreSection section);
std::string CreateGoToStoreSectionAndShowOfferUnavailable(StoreSection section);
std::string CreateGoToStoreSectionAndSelectOffer(StoreSection section, const std::string& offerAlias);

}  // namespace Tallow::StoreNavigationUris
