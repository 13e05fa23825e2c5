#pragma once

#include <cstdint>

namespace Tallow {

// Where a purchase was started. The server knows these numbers.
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

// Why one did not come about; the store itself only ever says None.
enum class PurchaseFailed : int32_t { NoLagoonOfferAvailable, NoAdsAvailable, None };

}  // namespace Tallow
