#pragma once

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class CostType : int32_t { Free, Currency, Energy, Mtx, AdWatch };
ENUM_NAMES(CostType, Free, Currency, Energy, Mtx, AdWatch)

enum class OfferStatus : int32_t {
    Unknown,
    Available,
    NotEnoughBalance,
    PurchaseLimitReached,
    Expired,
    Inactive
};
ENUM_NAMES(OfferStatus, Unknown, Available, NotEnoughBalance, PurchaseLimitReached, Expired, Inactive)

enum class OfferContentType : int32_t { Unknown, Seed, Currency, Bundle };
ENUM_NAMES(OfferContentType, Unknown, Seed, Currency, Bundle)

// How an offer has changed since the player last saw the store.
enum class OfferViewStatus : int32_t { NotTracked = -1, Unchanged, New, Changed, Removed };
ENUM_NAMES(OfferViewStatus, Unchanged, New, Changed, Removed, NotTracked)

enum class CostSortOrder : int32_t { Ascending, Descending };
ENUM_NAMES(CostSortOrder, Ascending, Descending)

}  // namespace Tallow
