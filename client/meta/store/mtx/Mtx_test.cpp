#include <gmock/gmock.h>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"
#include "client/meta/store/mtx/KestrelPurchaseService.h"
#include "client/meta/store/mtx/MtxErrorHandler.h"
#include "client/sdkbridge/Bridge_testing.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Status = MtxPurchaseStatus;

const std::string kSku = "com.vantor.grovesiege.gems_100";

struct KeptErrors : Larkhill::Object, IErrorRouter {
    void OnError(const TallowError& error) override { all.push_back(error); }
    std::vector<TallowError> all;
};

struct Mtx : BridgeTest {
    Mtx() { Boot(); }

    void Boot() {
        Start([](Larkhill::TestModule& module) {
            module.BindConcreteType<KestrelMtxServiceWrapper>();
            module.BindConcreteType<KestrelPurchaseService>();
            module.BindConcreteType<MtxErrorHandler>();
            module.BindInterfaceFromTo<IErrorRouter, KeptErrors>().AndShareBindingWith<KeptErrors>();
        });
    }

    MtxPurchaseResponseCallback Into(std::vector<Status>& statuses) {
        return [this, &statuses](Status status, const MtxTransactionRef& transaction) {
            statuses.push_back(status);
            last = transaction;
        };
    }

    std::vector<Status> Buy() {
        std::vector<Status> statuses;
        Get<KestrelPurchaseService>().PurchaseItem(kSku, Into(statuses));
        Settle();
        Settle();
        return statuses;
    }

    MtxTransactionRef last;
};

TEST_F(Mtx, APaymentIsGrantedAndFinalized) {
    EXPECT_THAT(Buy(), ElementsAre(Status::Success));
    EXPECT_EQ(last->GetCurrencyCode(), "USD");
    EXPECT_EQ(last->GetTimestampInMs(), int64_t(last->GetTimestamp()) * 1000);
    EXPECT_THAT(last->ToString(),
                HasSubstr("#TransactionState: WAITING_FOR_GAME_TO_CONFIRM_ITEM_GRANT #SellID: test." + kSku +
                          R"( #Price: 0.99 #Additional Info: {"localCurrency":"USD"})"));

    std::vector<Status> granted;
    Get<KestrelPurchaseService>().GrantItem(last->GetTransactionId(), {}, Into(granted));
    Settle();
    Settle();
    EXPECT_THAT(granted, ElementsAre(Status::Completed));
    EXPECT_THAT(Kestrel::Control::UnfinishedTransactionIds(), IsEmpty());
}

TEST_F(Mtx, EachFailureHasItsStatusAndItsDialog) {
    struct Case {
        int code;
        Status status;
        int dialog;  // 0 if no dialog is shown
        bool isTracked;
        std::string remark;
    };
    for (const Case& each : std::vector<Case>{
             {20000, Status::ErrorNotCharged, 5005, false, ""},
             {20001, Status::Error, 5001, false, ""},
             {20003, Status::UserCancelled, 0, false, ""},
             {20004, Status::Error, 5003, false, ""},
             {20007, Status::Error, 5001, true, "never be encountered : INTERNAL_STATE"},
             {20008, Status::TransactionIncomplete, 5001, false, ""},
             {20017, Status::Invalid, 5001, true, ""},
             {20018, Status::Error, 5004, false, ""},
             {20021, Status::Error, 5002, false, ""},
             {20036, Status::Error, 5001, true, "done on server : RECEIPT_HASH_ERROR"},
             {20038, Status::Error, 0, false, "DefaultCase 20038"},
         }) {
        SCOPED_TRACE(each.code);
        const size_t unfinished = Kestrel::Control::UnfinishedTransactionIds().size();
        Kestrel::Control::ScriptPurchase(kSku, each.code);
        ASSERT_THAT(Buy(), ElementsAre(each.status));
        EXPECT_EQ(Kestrel::Control::UnfinishedTransactionIds().size() - unfinished,
                  each.code == 20008 || each.code == 20018);
        ASSERT_EQ(errors.size(), each.remark.empty() ? 1u : 2u);
        EXPECT_THAT(errors.back(), HasSubstr(each.remark));

        bool isHandled = false;
        Get<MtxErrorHandler>().HandlePurchaseError(each.status, *last, false,
                                                   [&](PurchaseFailed) { isHandled = true; });
        const std::vector<TallowError> routed = std::exchange(Get<KeptErrors>().all, {});
        ASSERT_EQ(routed.size(), size_t{each.dialog != 0});
        EXPECT_EQ(isHandled, routed.empty());
        for (const TallowError& error : routed) {
            EXPECT_EQ(error.ErrorCode(), each.dialog);
            const bool isUnfinished = each.code == 20001 || each.code == 20008;
            EXPECT_EQ(error.UserMessageOverride(), isUnfinished ? "PURCHASE_UNFINISHED" : "");
            EXPECT_NE(error.IsFlagged(TallowErrorFlags::DontSendToCrashReport), each.isTracked);
            error.IgnorableObject()->Ignore(error);
            EXPECT_TRUE(isHandled);
        }
        errors.clear();
    }
}

TEST_F(Mtx, ARefusalIsReportedBeforeTheCallReturns) {
    Kestrel::Control::FailNext("MTX_purchaseItem", 20018, "AnotherDomain");
    std::vector<Status> statuses;
    Get<KestrelPurchaseService>().PurchaseItem(kSku, Into(statuses));
    EXPECT_THAT(statuses, ElementsAre(Status::Error));
    EXPECT_EQ(last->GetItemSku(), kSku);
    EXPECT_THAT(std::exchange(errors, {}),
                ElementsAre(HasSubstr("Purchase Failed"), HasSubstr("Did not call finalize")));
    EXPECT_FALSE(MtxErrorMappings::GetClientErrorMappingForErrorCode(*last->GetError()).ShouldDisplayError);
}

TEST_F(Mtx, ALateFinalizeOfAFailedTransactionIsNotReportedToTheNextTransaction) {
    Buy();
    Buy();
    Boot();
    const std::vector<MtxTransactionRef> recovered =
        Get<KestrelMtxServiceWrapper>().GetRecoveredTransactions();
    std::vector<Status> first, second;
    Kestrel::Control::FailNext("MTX_resumeTransaction", 20004, KestrelBridge_MTXError::ERROR_DOMAIN);
    Get<KestrelPurchaseService>().ProcessPendingTransaction(recovered.at(0)->GetTransactionId(), Into(first));
    Settle();
    Get<KestrelPurchaseService>().ProcessPendingTransaction(recovered.at(1)->GetTransactionId(),
                                                            Into(second));
    Settle();
    EXPECT_THAT(first, ElementsAre(Status::Error));
    EXPECT_THAT(second, ElementsAre(Status::Success));
    errors.clear();
}

TEST(MtxErrorHandler, ConsumesOnlyPaymentsThatTheServerWillNeverGrant) {
    const auto isConsumed = [](ErrorDomain domain, int code, int status) {
        return MtxErrorHandler::ShouldConsumeTransactionAfterError(
            TallowError::Builder().SetErrorDomain(domain).SetErrorCode(code).AddInnerError(
                TallowError::HttpErrorBuilder(status).Build()));
    };
    for (int code = 0; code < 20; ++code)
        EXPECT_EQ(isConsumed(ErrorDomain::ServerApi, code, 400),
                  code == 2 || code == 4 || code == 9 || code == 16 || code == 17)
            << code;
    EXPECT_FALSE(isConsumed(ErrorDomain::ServerApi, 9, 401));
    EXPECT_FALSE(isConsumed(ErrorDomain::TallowClient, 2, 400));
}

}  // namespace
}  // namespace Tallow
