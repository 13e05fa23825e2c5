#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/meta/liveops/lagoon/LagoonServiceState.h"
#include "client/meta/store/data/StoreDataManager.h"

namespace Tallow {

struct LagoonTriggerInfo;

namespace LagoonUtils {

constexpr bool HasRequestServiceFailed(LagoonServiceState state) {
    return state != LagoonServiceState::AcceptingRequests && state != LagoonServiceState::Completed;
}

// True if the player can buy the offer now, or could with a higher balance.
bool IsOfferAvailable(const StoreDataManager& store, const std::string& offerAlias);
// Returns the first of these offers that is in the store, or null.
StoreOfferInfoPtr TryGetValidStoreOfferInfo(const StoreDataManager& store,
                                            const std::vector<std::string>& offerAliases);
std::optional<std::string> TryGetLagoonOfferBgImageUrlForTrigger(const LagoonTriggerInfo* triggerInfo,
                                                                 std::string_view offerAlias);

}  // namespace LagoonUtils

}  // namespace Tallow
