#pragma once

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTXRecords.h"

namespace Tallow {

// The error of a call to the SDK. Never a null pointer: after a success, its IsNull returns true.
using KestrelErrorRef = std::shared_ptr<const IKestrelError>;

// A purchase for real money: its id, its state, its price and its receipt.
class IKestrelMtxTransaction {
  public:
    using State = KestrelBridge_MTXTransaction::State;
    using Type = KestrelBridge_MTXTransaction::Type;

    virtual ~IKestrelMtxTransaction() = default;

    virtual std::string GetTransactionId() const = 0;
    virtual std::string GetItemSku() const = 0;
    virtual State GetTransactionState() const = 0;
    virtual Type GetTransactionType() const = 0;
    virtual float GetPriceDecimal() const = 0;
    virtual std::string GetItemSellId() const = 0;
    virtual double GetTimestamp() const = 0;  // seconds since 1970
    virtual std::string GetReceipt() const = 0;
    virtual KestrelDictionary GetAdditionalInfoDictionary() const = 0;
    virtual KestrelErrorRef GetError() const = 0;
    virtual std::string ToString() const = 0;

    float GetPriceInFractionalMonetaryUnit() const { return GetPriceDecimal() * 100; }
    std::string GetCurrencyCode() const;
    int64_t GetTimestampInMs() const { return static_cast<int64_t>(GetTimestamp()) * 1000; }
    std::string GetAdditionalInfoString() const;  // as JSON; empty if there is no such info
};

using MtxTransactionRef = std::shared_ptr<const IKestrelMtxTransaction>;
using MtxTransactionCallback = Larkhill::Action<const MtxTransactionRef&>;

// Gives access to a transaction of the SDK. Copies of this object share that transaction.
class KestrelMtxTransactionWrapper : public IKestrelMtxTransaction {
  public:
    explicit KestrelMtxTransactionWrapper(MTXTransactionHandle transaction)
        : _mtxTransaction(std::move(transaction)) {}

    std::string GetTransactionId() const override { return _mtxTransaction->GetTransactionId(); }
    std::string GetItemSku() const override { return _mtxTransaction->GetItemSku(); }
    State GetTransactionState() const override { return _mtxTransaction->GetTransactionState(); }
    Type GetTransactionType() const override { return _mtxTransaction->GetTransactionType(); }
    float GetPriceDecimal() const override { return _mtxTransaction->GetPriceDecimal(); }
    std::string GetItemSellId() const override { return _mtxTransaction->GetItemSellId(); }
    double GetTimestamp() const override { return _mtxTransaction->GetTimestamp(); }
    std::string GetReceipt() const override { return _mtxTransaction->GetReceipt(); }
    KestrelDictionary GetAdditionalInfoDictionary() const override {
        return _mtxTransaction->GetAdditionalInfoDictionary();
    }
    KestrelErrorRef GetError() const override { return _mtxTransaction->GetError(); }
    std::string ToString() const override;

  private:
    MTXTransactionHandle _mtxTransaction;
};

// Stands for the transaction when the SDK has refused a call.
class KestrelMtxFailedTransactionWrapper final : public IKestrelMtxTransaction {
  public:
    KestrelMtxFailedTransactionWrapper(std::string itemSku, KestrelErrorRef error)
        : _itemSku(std::move(itemSku)), _kestrelError(std::move(error)) {}

    std::string GetTransactionId() const override { return {}; }
    std::string GetItemSku() const override { return _itemSku; }
    State GetTransactionState() const override { return State::UNDEFINED; }
    Type GetTransactionType() const override { return Type::PURCHASE; }
    float GetPriceDecimal() const override { return 0; }
    std::string GetItemSellId() const override { return {}; }
    double GetTimestamp() const override { return 0; }
    std::string GetReceipt() const override { return {}; }
    KestrelDictionary GetAdditionalInfoDictionary() const override { return {}; }
    KestrelErrorRef GetError() const override { return _kestrelError; }
    std::string ToString() const override { return "#Receipt: #SKU: " + _itemSku + " #Transaction ID: "; }

  private:
    std::string _itemSku;
    KestrelErrorRef _kestrelError;
};

}  // namespace Tallow
