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

// Why a purchase has failed. None means that no reason is given. The store itself uses no other value.
enum class PurchaseFailed : int32_t { NoLagoonOfferAvailable, NoAdsAvailable, None };

}  // namespace Tallow
