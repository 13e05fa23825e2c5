#include "client/meta/liveops/lagoon/LagoonUtils.h"

#include "client/meta/liveops/lagoon/LagoonDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"

namespace Tallow::LagoonUtils {

bool IsOfferAvailable(const StoreDataManager& store, const std::string& offerAlias) {
    const auto offer = store.GetOfferInfoByAlias(offerAlias);
    return StoreDataManagerUtils::IsOfferAvailable(offer.get());
}

StoreOfferInfoPtr TryGetValidStoreOfferInfo(const StoreDataManager& store,
                                            const std::vector<std::string>& offerAliases) {
    for (const std::string& alias : offerAliases)
        if (auto offer = store.GetOfferInfoByAlias(alias)) return offer;
    return nullptr;
}

std::optional<std::string> TryGetLagoonOfferBgImageUrlForTrigger(const LagoonTriggerInfo* triggerInfo,
                                                                 std::string_view offerAlias) {
    if (!triggerInfo) return std::nullopt;
    for (const LagoonAction& action : triggerInfo->Actions)
        if (action.Offer.OfferAlias == offerAlias && !action.Offer.BgImageUrl.empty())
            return action.Offer.BgImageUrl;
    return std::nullopt;
}

}  // namespace Tallow::LagoonUtils
