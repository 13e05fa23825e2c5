#include "client/network/calls/ApiErrorCodeSets.h"

#include <algorithm>
#include <vector>
#include "ApiError.proto.h"
#include "shared/dto/ApiError.proto.h"

namespace Tallow {

bool IsInSet(ApiErrorCodeSet set, int64_t apiErrorCode) {
    // The two enumerations give the same numbers different meanings. For example, the server refuses
    // purchases with the old codes, and unknown sessions with the new ones.
    using New = grovenova::ApiErrorCode;
    using Old = ::ApiErrorCode;
    using enum ApiErrorCodeSet;
    static const std::pair<ApiErrorCodeSet, std::vector<int64_t>> sets[] = {
        {SessionInvalidated, {New::SessionExpired, New::MultipleLoginsDetected, New::BadCredentials}},
        {DeferredUntilSession, {New::SessionExpired}},
        {StoreAndInventoryIgnorable,
         {Old::InvalidOffer, Old::OfferExpired, Old::InsufficientPayment, Old::OfferPurchaseLimitReached}},
    };
    return std::ranges::any_of(sets, [&](const auto& row) {
        return row.first == set && std::ranges::count(row.second, apiErrorCode) > 0;
    });
}

}  // namespace Tallow
