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

// The store has it, and nothing but its price may stand in the way.
bool IsOfferAvailable(const StoreDataManager& store, const std::string& offerAlias);
// The first of these that the store has, or none.
StoreOfferInfoPtr TryGetValidStoreOfferInfo(const StoreDataManager& store,
                                            const std::vector<std::string>& offerAliases);
std::optional<std::string> TryGetLagoonOfferBgImageUrlForTrigger(const LagoonTriggerInfo* triggerInfo,
                                                                 std::string_view offerAlias);

}  // namespace LagoonUtils

}  // namespace Tallow
