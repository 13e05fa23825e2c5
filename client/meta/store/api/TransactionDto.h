#pragma once

#include <memory>
#include <string>

#include "client/meta/store/api/TransactionSource.h"

namespace Tallow {

class IKestrelMtxTransaction;

// The data with which the purchase of a store offer starts (see OfferPurchaseDataProvider).
class TransactionDto {
  public:
    TransactionSource Source = TransactionSource::Unknown;
    std::string OfferAlias;  // empty for a resumed payment that no offer matches
    std::shared_ptr<const IKestrelMtxTransaction> MtxTransaction = nullptr;  // only for a resumed payment
    bool IsPendingTransaction = false;
};

}  // namespace Tallow
