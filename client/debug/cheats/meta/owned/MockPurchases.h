#pragma once

#include "client/meta/store/flow/TransactionController.h"
#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"

namespace Tallow {

class RoutineCreator;

// After SetErrorForMockPurchase, the next purchase fails with that error without a call to the SDK. It fails
// at the step at which the SDK would report the error. All other purchases work as in the base class.
class CheatMtxServiceWrapper final : public KestrelMtxServiceWrapper {
    INJECTABLE();

  public:
    void SetErrorForMockPurchase(int32_t mtxErrorCode) { _mtxErrorCode = mtxErrorCode; }
    bool IsErrorSet() const { return _mtxErrorCode.has_value(); }

    // Returns the error TRANSACTION_PENDING while a mock purchase is under way.
    KestrelErrorRef PurchaseItem(const std::string& itemSku, MtxTransactionCallback unverifiedReceipt,
                                 MtxTransactionCallback purchaseComplete) override;
    KestrelErrorRef GrantItem(const std::string& transactionId, KestrelBridge_MTXCatalogItem::Type itemType,
                              MtxTransactionCallback onItemGranted) override;

  private:
    void AnswerLater(MtxTransactionCallback callback, KestrelErrorRef error);

    RoutineCreator* _routineCreator = nullptr;
    std::optional<int32_t> _mtxErrorCode;
    std::optional<std::string> _itemSku;  // the SKU of the mock purchase that is under way
};

// A transaction of the SDK whose timestamp can be overridden.
class KestrelMtxCheatTransactionWrapper final : public KestrelMtxTransactionWrapper {
  public:
    explicit KestrelMtxCheatTransactionWrapper(const KestrelMtxTransactionWrapper& other)
        : KestrelMtxTransactionWrapper(other) {}

    double GetTimestamp() const override {
        return OverrideTimestamp ? *OverrideTimestamp : KestrelMtxTransactionWrapper::GetTimestamp();
    }

    std::optional<double> OverrideTimestamp;
};

// Lets a developer test purchases that fail. MockPurchaseWithError makes the next purchase fail, and does not
// send it to the server. MakePendingPurchase leaves the next real purchase pending.
class TransactionCheatController final : public TransactionController {
    INJECTABLE();

  public:
    void MakePendingPurchase() { _shouldFailPurchase = true; }
    void MockPurchaseWithError(int32_t errorCode) {
        _cheatKestrelMtxWrapper->SetErrorForMockPurchase(errorCode);
    }

  private:
    void KestrelMtxItemPurchased(MtxPurchaseStatus status, const MtxTransactionRef& transaction) override;
    void ValidateAndRecordTransaction(const MtxTransactionRef& transaction) override;

    CheatMtxServiceWrapper* _cheatKestrelMtxWrapper = nullptr;
    RoutineCreator* _routineCreator = nullptr;
    bool _shouldFailPurchase = false;
};

}  // namespace Tallow
