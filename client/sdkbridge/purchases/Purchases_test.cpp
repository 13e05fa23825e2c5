#include <gmock/gmock.h>

#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTX.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTXError.h"
#include "sdk/TestReceipt.h"

namespace Tallow {
namespace {

using namespace KestrelBridge_MTX;
using State = KestrelBridge_MTXTransaction::State;
using testing::ElementsAre;
using testing::IsEmpty;

const std::string kSku = "com.vantor.grovesiege.gems_100";

struct Purchases : BridgeTest {
    Purchases() { Start(); }

    MTXTransactionCallback Note(std::string step) {
        return [this, step](const MTXTransactionHandle& transaction) {
            heard.push_back(step);
            last = transaction;
        };
    }

    std::string Buy() {
        EXPECT_TRUE(PurchaseItem(kSku, Note("receipt"), Note("purchase"), "")->IsNull());
        Settle();
        return last->GetTransactionId();
    }

    // Expects that a step of a purchase was not refused at once. Then waits until the step has ended, and
    // returns the names of the callbacks that the SDK has called.
    std::vector<std::string> Outcome(const KestrelErrorHandle& refusal) {
        EXPECT_TRUE(refusal->IsNull()) << refusal->ToString();
        heard.clear();
        Settle();
        return heard;
    }

    std::vector<std::string> Resume(const std::string& id) {
        return Outcome(
            ResumeTransaction(id, Note("receipt"), Note("purchase"), Note("grant"), Note("finalize")));
    }

    std::vector<std::string> heard;
    MTXTransactionHandle last;
};

TEST_F(Purchases, TheCatalogMatchesTheOfferFileOnceItIsRefreshed) {
    EXPECT_THAT(GetAvailableCatalogItems(), IsEmpty());
    KestrelBridge_NotificationCenter::RegisterListener(
        NOTIFICATION_REFRESH_CATALOG_FINISHED,
        std::make_shared<KestrelBridge_NotificationListener>(
            [&](const std::string&, const KestrelDictionary& data, const auto&) {
                heard.push_back(KestrelBridge_NotificationCenter::UserDataToString(data));
            }));
    RefreshAvailableCatalogItems();
    Settle();

    EXPECT_THAT(heard, ElementsAre(testing::ContainsRegex("result.*1")));
    const CatalogItemHandle item = GetAvailableCatalogItems().at(0);
    EXPECT_THAT(item->ToString(),
                testing::MatchesRegex(".*SKU : " + kSku + " Title : .*test.* Price : .0.99"));
    EXPECT_EQ(item->GetItemType(), KestrelBridge_MTXCatalogItem::Type::CONSUMABLE);
}

TEST_F(Purchases, OnlyTheGrantConsumesAPayment) {
    const std::string id = Buy();
    EXPECT_THAT(heard, ElementsAre("purchase"));
    EXPECT_EQ(last->GetTransactionState(), State::WAITING_FOR_GAME_TO_CONFIRM_ITEM_GRANT);
    EXPECT_EQ(last->GetReceipt(), TestReceipt(id, kSku));
    EXPECT_THAT(GetRecoveredTransactions(), IsEmpty()) << "it is still being worked on";

    EXPECT_THAT(Outcome(FinalizeTransaction(id, Note("finalize"))), ElementsAre("finalize"));
    EXPECT_EQ(GetRecoveredTransactions().size(), 1u);
    Start();
    EXPECT_EQ(GetRecoveredTransactions().at(0)->GetTransactionId(), id);

    EXPECT_THAT(Resume(id), ElementsAre("purchase"));
    Outcome(ItemGranted(id, KestrelBridge_MTXCatalogItem::Type::UNKNOWN, Note("grant")));
    Start();
    EXPECT_THAT(Resume(id), ElementsAre("grant"));
    Outcome(FinalizeTransaction(id, Note("finalize")));
    EXPECT_EQ(last->GetTransactionState(), State::COMPLETE);
    Start();
    EXPECT_THAT(Kestrel::Control::UnfinishedTransactionIds(), IsEmpty());
    EXPECT_EQ(int(FinalizeTransaction(id, {})->GetCode()),
              int(KestrelBridge_MTXError::Code::UNRECOGNIZED_TRANSACTION_ID));
    EXPECT_NE(Buy(), id);
}

TEST_F(Purchases, AFailedPurchaseEndsWhenFinalizedAndADeferredOneWaitsForApproval) {
    for (const auto& [code, waits] :
         {std::pair{20003, false}, {20004, false}, {20008, true}, {20018, true}}) {
        SCOPED_TRACE(code);
        Kestrel::Control::ScriptPurchase(kSku, code);
        const std::string id = Buy();
        EXPECT_EQ(int(last->GetError()->GetCode()), code);
        EXPECT_EQ(last->GetError()->GetDomain(), KestrelBridge_MTXError::ERROR_DOMAIN);
        EXPECT_EQ(last->GetReceipt(), "");
        EXPECT_FALSE(ItemGranted(id, {}, {})->IsNull());
        Outcome(FinalizeTransaction(id, Note("finalize")));
        EXPECT_TRUE(last->GetError()->IsNull());
        Start();
        EXPECT_EQ(GetPendingTransactions().size(), size_t{waits});

        const size_t before = GetRecoveredTransactions().size();
        Kestrel::Control::ApprovePurchases();
        EXPECT_EQ(GetRecoveredTransactions().size(), before + waits);
        EXPECT_EQ(GetPurchasedTransactions().size(), before + waits);
    }
    EXPECT_EQ(int(PurchaseItem("nothing", {}, {}, std::nullopt)->GetCode()), 20017);
}

TEST_F(Purchases, APaymentThatCannotBeSavedFailsAndNeverComesBack) {
    {
        const FullDisk disk("purchases");
        EXPECT_EQ(Buy(), "");
        EXPECT_EQ(int(last->GetError()->GetCode()), int(KestrelBridge_MTXError::Code::PLATFORM_ERROR));
    }
    const std::string id = Buy();
    EXPECT_THAT(Kestrel::Control::UnfinishedTransactionIds(), ElementsAre(id));
    Start();
    EXPECT_THAT(Kestrel::Control::UnfinishedTransactionIds(), ElementsAre(id));
}

TEST_F(Purchases, AdditionalInfoIsAnObjectOrNothing) {
    Buy();
    EXPECT_EQ(last->GetAdditionalInfoDictionary().size(), 1u);
    static const char* json;
    const ReplacedEntry info(sdk.MTXTransaction_getAdditionalInfo,
                             [](KestrelNativeTransaction*) { return strdup(json); });
    for (const char* empty : {"{}", "", "{oops"}) {
        json = empty;
        EXPECT_EQ(last->GetAdditionalInfoDictionary().size(), 0u);
    }
    json = "[1]";
    EXPECT_ANY_THROW(last->GetAdditionalInfoDictionary());
}

TEST_F(Purchases, APromotedPaymentIsAnsweredAtOnce) {
    static std::function<int32_t(const char*)> ask;
    const ReplacedEntry entry(sdk.MTX_registerPromotedPaymentHandler,
                              [](KestrelPromotedPaymentCallback callback, void* data) {
                                  ask = [=](const char* sku) { return callback(sku, data); };
                              });
    RegisterPromotedPaymentHandler(
        [](const std::string& sku) { return KestrelBridge_PromotedPaymentAction(sku == kSku); });
    EXPECT_EQ(ask(kSku.c_str()), 1);
    EXPECT_EQ(ask("other"), 0);
    Start();
    EXPECT_EQ(ask(kSku.c_str()), 0) << "the handler went with the reboot";
}

TEST_F(Purchases, OperationsThatTheStandInLacksAnswerWithNotImplemented) {
    Buy();
    int answers = 0;
    const auto count = [&](const KestrelErrorHandle& error) {
        answers += error->GetCode() == KestrelErrorCode::NOT_IMPLEMENTED;
    };
    SetPlatformParameters({{"a", "b"}});
    RefreshReceipt(count);
    last->ValidateReceiptLocally(count);
    UpdateStorePromotionOrder({kSku}, count);
    UpdateStorePromotionVisibility(kSku, KestrelBridge_StorePromotionVisibility::HIDE, count);
    FetchStorePromotionOrder([&](const auto& skus, const auto& error) {
        count(error);
        EXPECT_THAT(skus, IsEmpty());
    });
    FetchStorePromotionVisibility(kSku, [&](auto, const auto& error) { count(error); });
    Settle();
    EXPECT_EQ(answers, 6);
}

}  // namespace
}  // namespace Tallow
