#pragma once

#include <string>
#include <vector>

#include "client/meta/liveops/lagoon/LagoonServiceState.h"
#include "client/meta/store/data/StoreDataManager.h"

namespace Tallow::LagoonUtils {

constexpr bool HasRequestServiceFailed(LagoonServiceState state) {
    return state != LagoonServiceState::AcceptingRequests && state != LagoonServiceState::Completed;
}

// Returns the first of these offers that is in the store, or null.
inline StoreOfferInfoPtr TryGetValidStoreOfferInfo(const StoreDataManager& store,
                                                   const std::vector<std::string>& offerAliases) {
    for (const std::string& alias : offerAliases)
        if (auto offer = store.GetOfferInfoByAlias(alias)) return offer;
    return nullptr;
}

}  // namespace Tallow::LagoonUtils
