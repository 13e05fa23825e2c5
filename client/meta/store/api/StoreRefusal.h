#pragma once

#include <algorithm>

#include "client/diagnostics/errors/TallowError.h"

namespace Tallow {

// The server's reasons for refusing a purchase. The store's calls still use the server's older error numbers.
enum class StoreRefusal {
    InvalidOffer = 2,
    InvalidInventoryServiceRequest = 4,
    MtxReceiptValidationFailure = 9,
    InsufficientPayment = 15,
    OfferPurchaseLimitReached = 16,
    OfferExpired = 17,
};

inline bool IsRefusal(const TallowError& error, std::initializer_list<StoreRefusal> anyOf) {
    return std::ranges::any_of(anyOf, [&](StoreRefusal code) {
        return error.IsCode(ErrorDomain::ServerApi, static_cast<int64_t>(code));
    });
}

}  // namespace Tallow
