#pragma once

#include <memory>
#include <string>

#include "client/meta/store/api/TransactionSource.h"

namespace Tallow {

class IKestrelMtxTransaction;

// What every purchase starts with. Its starter listens to GameEvents::Store::TransactionComplete and
// TransactionCancelled, gives one to the IGlobalDataTransfer and asks for "open_transaction_flow".
class TransactionDto {
  public:
    TransactionSource Source = TransactionSource::Unknown;
    std::string OfferAlias;  // empty for a resumed payment that no offer matches
    std::shared_ptr<const IKestrelMtxTransaction> MtxTransaction = nullptr;  // of a resumed payment
    bool IsPendingTransaction = false;
    bool IsBought = false;  // told at its end
};

}  // namespace Tallow
