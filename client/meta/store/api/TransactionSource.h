#pragma once

#include <cstdint>

namespace Tallow {

// The part of the game in which a purchase was started. The server uses the same numbers, so don't change
// them.
enum class TransactionSource : int32_t {
    Unknown,
    Store,
    PersistentQuickStore,
    OutOfCurrencyQuickStore,
    PendingTransaction,
    RewardedAutoPlay,
    MovieTheater,
    Interstitial,
    OneClickPurchase
};

// The reason for a purchase that has failed. The store itself only uses None.
enum class PurchaseFailed : int32_t { NoLagoonOfferAvailable, NoAdsAvailable, None };

}  // namespace Tallow
