#include "client/meta/store/screen/StoreNavigationUris.h"

#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"

namespace Tallow::StoreNavigationUris {

using namespace DeeplinkNavigationUris;

std::string GoToStore() { return GoTo(DeeplinkNavigationStateIds::StoreStateId); }

std::string GetGoToStoreSectionAction(StoreSection section) {
    constexpr const char* kScrollIds[] = {"storedailydeals", "storeclub", "storecoins",       "storegems",
                                          "storepinata",     "storelto",  "storestartracker", "storearena"};
    return GoToStore() + ActionSeparator +
           CreateScrollNavigationAction(kScrollIds[static_cast<int>(section)]);
}

std::string CreateGoToStoreSectionAndShowOfferUnavailable(StoreSection section) {
    return GetGoToStoreSectionAction(section) + ActionSeparator +
           CreateStateNavigationAction("find_seeds_offer_unavailable");
}

std::string CreateGoToStoreSectionAndSelectOffer(StoreSection section, const std::string& offerAlias) {
    return GetGoToStoreSectionAction(section) + ActionSeparator +
           CreateEventBroadcastNavigationAction(SelectOfferEventName, offerAlias);
}

}  // namespace Tallow::StoreNavigationUris
