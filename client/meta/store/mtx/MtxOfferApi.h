#pragma once

#include "client/foundation/events/Event.h"
#include "client/meta/store/api/TransactionSource.h"
#include "client/meta/store/mtx/KestrelMtxTransaction.h"
#include "client/network/calls/BaseServerApi.h"

class InventoryResource;
class MTXPurchaseRequest;

namespace Tallow {

class CorvaneDrmDataBuilder;
class GameApiResponseParser;
class GameEventManager;

struct MtxOfferPurchaseFailEventArgs {
    TallowError Error;  // after a retryable error, the purchase may still succeed
    MtxTransactionRef Transaction;
    bool IsRefused = false;  // true if the server will never grant the payment
    // True in the second report of a failure, after the player has dismissed the error's dialog.
    bool IsGivenUp = false;
};

// Sends a receipt to the server, which checks it and grants what was paid for. The client never grants
// anything.
class MtxOfferApi final : public BaseServerApi {
    INJECTABLE();

  public:
    // These events report the result of PurchaseMtxOffer. They are raised when the data managers have
    // announced what the response has changed, so that listeners see the new data. `isGranted` is false if the
    // server had granted the payment to another account before.
    Larkhill::Event<const MTXPurchaseRequest&, bool /* isGranted */> OnMtxOfferPurchase;
    Larkhill::Event<const MtxOfferPurchaseFailEventArgs&> OnMtxOfferPurchaseFailed;

    void PurchaseMtxOffer(const std::string& offerAlias, const MtxTransactionRef& transaction,
                          const std::vector<InventoryResource>& payment, const std::string& telemetryMsgId,
                          TransactionSource source);

  private:
    void HandlePurchaseFailure(const MtxTransactionRef& transaction, TransactionSource source,
                               const TallowError& error);

    GameApiResponseParser* _gameApiResponseParser = nullptr;
    const CorvaneDrmDataBuilder* _corvaneDrmDataBuilder = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
