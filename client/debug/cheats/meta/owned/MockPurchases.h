#pragma once

#include "client/meta/store/flow/TransactionController.h"
#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"

namespace Tallow {

class RoutineCreator;

// Armed with an error of the SDK, it fails the next purchase at the step where the SDK would, without asking
// the SDK. Otherwise it is the real wrapper.
class CheatMtxServiceWrapper final : public KestrelMtxServiceWrapper {
    INJECTABLE();

  public:
    void SetErrorForMockPurchase(int32_t mtxErrorCode) { _mtxErrorCode = mtxErrorCode; }
    bool IsErrorSet() const { return _mtxErrorCode.has_value(); }

    // One that is asked for during a mock purchase is refused as pending.
    KestrelErrorRef PurchaseItem(const std::string& itemSku, MtxTransactionCallback unverifiedReceipt,
                                 MtxTransactionCallback purchaseComplete) override;
    KestrelErrorRef GrantItem(const std::string& transactionId, KestrelBridge_MTXCatalogItem::Type itemType,
                              MtxTransactionCallback onItemGranted) override;

  private:
    void AnswerLater(MtxTransactionCallback callback, KestrelErrorRef error);

    RoutineCreator* _routineCreator = nullptr;
    std::optional<int32_t> _mtxErrorCode;
    std::optional<std::string> _itemSku;  // of the mock purchase that is under way
};

// A transaction of the SDK that may lie about its time.
class KestrelMtxCheatTransactionWrapper final : public KestrelMtxTransactionWrapper {
  public:
    explicit KestrelMtxCheatTransactionWrapper(const KestrelMtxTransactionWrapper& other)
        : KestrelMtxTransactionWrapper(other) {}

    double GetTimestamp() const override {
        return OverrideTimestamp ? *OverrideTimestamp : KestrelMtxTransactionWrapper::GetTimestamp();
    }

    std::optional<double> OverrideTimestamp;
};

// Keeps mock purchases from the server, and leaves a real one unfinished on request.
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
