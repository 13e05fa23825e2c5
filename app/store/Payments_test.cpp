// A payment is granted exactly once, even if the program is killed or an answer is lost.

#include <filesystem>

#include "app/LawnHand.h"
#include "app/store/Store_testing.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/store/api/StoreApi.h"
#include "client/meta/store/flow/PendingTransactions.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTX.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "engine/pointer/Hand.h"
#include "sdk/attribution/AttributionSdk.h"
#include "sdk/kestrel/identity/IdentityControl.h"
#include "server/LocalServer.h"
#include "server/OfferFile.proto.h"
#include "shared/dto/Inventory.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {
namespace {

using GameServer::Delivery;
using GameServer::Response;
using testing::HasSubstr;

const std::string kCheck = "store/v2/purchaseMTXOffer", kPurchase = "store/v2/purchaseOffer";
const std::string kPack = "com.vantor.grovesiege.gems_100";

struct Payments : StoreTest {
    void OpenStoreWithoutGems() {
        OpenStore();
        SetBalance("Gems", 0);
        Fetch();
    }

    void ExpectFailuresInLog() {
        for (const char* part : {"ServerApi", "Http", "Mtx", "KestrelPurchaseService", "TallowClient",
                                 "ErrorRouter", "store/v2"})
            player.ExpectError(part);
    }

    size_t Sends(const std::string& path = kCheck) { return player.Server().Requests(path).size(); }

    void Dismiss(const std::string& label) {
        player.WaitFor("button1");
        player.Tap(player.Read("button1") == label ? "button1" : "button2");
        player.WaitUntilGone("button1");
    }

    void StartAgain() {
        if (player.IsRunning()) player.Kill();
        player.Start();
    }

    // Links an account that belongs to another profile, and keeps that profile. Stops at the user agreement.
    void ChangeAccounts() {
        player.PressBack();
        player.WaitForScreen("home");
        Kestrel::Control::AddAccount("AUTHENTICATOR_GOOGLE", "0ther");
        player.Navigate("enter_settings");
        for (const char* button : {"openAccounts", "google"})
            player.Tap(button);
        player.WaitForScreen("conflictList");
        player.WaitFor("keep");
        player.Hand().Tap(Engine::Hand::PointOf(*Engine::Hand::FindAll("keep").at(1)));
        player.Tap("confirmChoice");
        player.WaitForScreen("agreement");
    }

    void Recover(int transactions = 1) {
        StartAgain();
        player.ReachHub();
        for (int i = 0; i < transactions; ++i)
            AcceptThanks();
    }

    void ExpectSettled(int64_t gems = 100) {
        player.WaitUntil("the SDK has finished every payment",
                         [] { return Kestrel::Control::UnfinishedTransactionIds().empty(); });
        ExpectInputWorks();
        EXPECT_EQ(Balance(), gems);
    }
};

enum class KillPoint { BeforeTheWrite, BeforeTheAnswer, BeforeTheGrant, BeforeTheFinalize };

struct KilledPayments : Payments, testing::WithParamInterface<KillPoint> {
    // Calls `play`, suppresses the step that the test's parameter names, and then kills the program.
    void KillDuring(const std::function<void()>& play) {
        static bool isReached;
        isReached = false;
        const auto swallow = [](auto...) -> KestrelNativeError* {
            isReached = true;
            return nullptr;
        };
        std::optional<ReplacedEntry> entry;
        switch (GetParam()) {
            case KillPoint::BeforeTheWrite:
                player.Server().Script(kCheck, {Response{}, Delivery::Dropped}, 3);
                break;
            case KillPoint::BeforeTheAnswer:
                player.Server().Script(kCheck, {.delivery = Delivery::Dropped}, 3);
                break;
            case KillPoint::BeforeTheGrant:
                entry.emplace(sdk.MTX_itemGranted, swallow);
                break;
            case KillPoint::BeforeTheFinalize:
                entry.emplace(sdk.MTX_finalizeTransaction, swallow);
                break;
        }
        play();
        player.WaitUntil("the point", [&] { return entry ? isReached : Sends() > 0; });
        player.Kill();
    }
};

TEST_P(KilledPayments, AreGrantedOnceAlsoIfTheirRecoveryIsKilled) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    KillDuring([&] { TapBuy("gems_100"); });
    player.Start();
    KillDuring([] {});

    // The player is thanked once, even if the server had granted the payment before the program was killed.
    const bool wasReported =
        GetParam() == KillPoint::BeforeTheGrant || GetParam() == KillPoint::BeforeTheFinalize;
    Recover(wasReported ? 0 : 1);
    ExpectSettled();
    const std::vector<std::string> calls = AttributionSdkWrapper::Sdk().Lines();
    EXPECT_THAT(calls, testing::Contains(testing::StartsWith("revenue")).Times(1));
    ASSERT_EQ(Sends(), wasReported ? 0u : 1u);
    for (const GameServer::Request& sent : player.Server().Requests(kCheck)) {
        MTXPurchaseRequest request;
        request.ParseFromString(sent.body);
        EXPECT_EQ(request.PurchaseSource(), PurchaseSourcePendingTransaction);
    }
}

INSTANTIATE_TEST_SUITE_P(At, KilledPayments,
                         testing::Values(KillPoint::BeforeTheWrite, KillPoint::BeforeTheAnswer,
                                         KillPoint::BeforeTheGrant, KillPoint::BeforeTheFinalize));

TEST_F(Payments, AreGrantedOnceAfterALostOrEmptyAnswerAndAPackCanBeBoughtRepeatedly) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    player.Server().Script(kCheck, {.delivery = Delivery::Dropped});
    player.Server().Script(kCheck, {Response{}});
    for (int i = 0; i < 5; ++i) {
        TapBuy("gems_100");
        AcceptThanks();
        EXPECT_EQ(Balance(), 100 * (i + 1));
    }
    EXPECT_EQ(Sends(), 7u);
    ExpectSettled(500);

    MTXPurchaseRequest request;
    request.ParseFromString(player.Server().Requests(kCheck).back().body);
    EXPECT_EQ(request.PurchaseSource(), PurchaseSourceStore);
    EXPECT_EQ(request.OfferDetails().Payment().Get(0).Value(), "MTX");
    EXPECT_EQ(request.DrmData().Price() + request.DrmData().Currency() + request.DrmData().Platform(),
              "99USDgoogle");
    EXPECT_EQ(request.DrmData().TransactionTime(), std::to_string(request.Timestamp()));
    EXPECT_TRUE(request.DrmData().DidMap().contains("vantordeviceid"));
}

TEST_F(Payments, WithoutANetworkAreGrantedAtTheNextStartEvenIfTheirOfferHasEnded) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    player.Server().Script(kCheck, {Response{}, Delivery::Dropped}, 9);
    TapBuy("gems_100");
    Dismiss("Try again");
    Dismiss("Try again");
    player.WaitFor("button1");
    EXPECT_EQ(Sends(), 9u);
    EXPECT_GT(player.CountInLog("ErrorCode : 1009"), 0);

    ChangeOffer("gems_100", [](GameServer::OfferEntry& offer) { offer.SetOnlyWhenGranted(true); });
    StartAgain();
    player.ReachHub();
    EXPECT_EQ(player.Read("boughtName"), "Thank you!");
    player.Wait(0.5);
    player.SavePicture("store-recovery");
    AcceptThanks();
    ExpectSettled();
}

TEST_F(Payments, AreGrantedAtOnceByTryAgain) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    int64_t gems = 0;
    for (const bool isWritten : {false, true}) {
        SCOPED_TRACE(isWritten);
        player.Server().Script(kCheck,
                               {isWritten ? std::nullopt : std::optional(Response{}), Delivery::Dropped}, 3);
        TapBuy("gems_100");
        Dismiss("Try again");
        AcceptThanks();
        ExpectSettled(gems += 100);
    }
}

TEST_F(Payments, SurviveServerErrors) {
    ExpectFailuresInLog();
    const Response troubles[] = {
        {503}, {412}, Response::Error(401, 6), Response::Error(401, 9), Response::Error(400, 7)};
    OpenStoreWithoutGems();
    int64_t gems = 0;
    for (const Response& trouble : troubles) {
        SCOPED_TRACE(gems);
        const size_t before = Sends();
        player.Server().Script(kCheck, {trouble}, 9);
        TapBuy("gems_100");
        player.WaitUntil("the check", [&] { return Sends() > before; });
        player.Wait(3);
        Recover();
        ExpectSettled(gems += 100);
    }
}

TEST_F(Payments, ThatCannotBeCheckedForAWhileDoNotKeepThePlayerFromPlaying) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    KestrelBridge_MTX::PurchaseItem(kPack, {}, {}, "");
    for (const Response& trouble :
         {Response{500}, Response{503}, Response::Error(500, 4), Response::Error(400, 21)}) {
        SCOPED_TRACE(trouble.status);
        StartAgain();
        player.Server().Script(kCheck, {trouble}, 3);
        player.ReachHub();
        Dismiss("OK");
        ExpectInputWorks();
        EXPECT_EQ(Balance(), 0);
    }
    Recover();
    ExpectSettled();
}

TEST_F(Payments, ThatCannotBeCheckedBeforeARestartOfferTheRestart) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    int64_t gems = 0;
    for (const auto& [trouble, reason] :
         {std::pair{Response{412}, "new content"}, {Response::Error(401, 9), "another device"}}) {
        KestrelBridge_MTX::PurchaseItem(kPack, {}, {}, "");
        StartAgain();
        player.Server().Script(kCheck, {trouble});
        player.ReachHub();
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr(reason));
        Dismiss("Restart");
        AcceptThanks();
        ExpectSettled(gems += 100);
    }
}

TEST_F(Payments, AGrantedPaymentReadsAsSuccessEvenIfTheSdkCannotBeTold) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    int64_t gems = 0;
    for (const char* step : {"MTX_itemGranted", "MTX_finalizeTransaction"}) {
        SCOPED_TRACE(step);
        Kestrel::Control::FailNext(step, 20012, "KestrelMTXError");
        TapBuy("gems_100");
        AcceptThanks();
        ExpectInputWorks();
        EXPECT_EQ(Balance(), gems += 100);
        Recover(0);
        ExpectSettled(gems);
    }
}

TEST_F(Payments, ARefusedPaymentNeverReadsAsSuccessEvenIfTheSdkCannotBeTold) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    const ReplacedEntry receipt(sdk.MTXTransaction_getReceipt,
                                [](KestrelNativeTransaction*) { return strdup("forged"); });
    for (const char* step : {"MTX_itemGranted", "MTX_finalizeTransaction"}) {
        SCOPED_TRACE(step);
        Kestrel::Control::FailNext(step, 20012, "KestrelMTXError");
        TapBuy("gems_100");
        player.WaitFor("button2");
        Dismiss("OK");
        ExpectInputWorks();
        StartAgain();
        player.ReachHub();
        player.WaitFor("button2");
        Dismiss("OK");
        ExpectSettled(0);
    }
}

TEST_F(Payments, AfterTheServersAnswerNobodyWaitsForTheSdk) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    const ReplacedEntry silent(sdk.MTX_itemGranted, [](auto...) -> KestrelNativeError* { return nullptr; });
    TapBuy("gems_100");
    AcceptThanks();
    ExpectInputWorks();

    player.Server().Script(kCheck, {Response::Error(400, 2)}, 3);
    TapBuy("gems_100");
    player.WaitFor("button2");
    Dismiss("OK");
    ExpectInputWorks();
    EXPECT_EQ(Balance(), 100);
}

TEST_F(Payments, ALateApprovalIsGrantedAtTheNextStart) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    Kestrel::Control::ScriptPurchase(kPack, 20018);
    TapBuy("gems_100");
    EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("when you next start the game"));
    Dismiss("OK");
    Recover(0);
    ExpectInputWorks();
    EXPECT_EQ(Balance(), 0);
    Kestrel::Control::ApprovePurchases();
    Recover();
    ExpectSettled();
}

TEST_F(Payments, ApprovedDuringABattleAreGrantedAfterTheBattle) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    Kestrel::Control::ScriptPurchase(kPack, 20018);
    TapBuy("gems_100");
    Dismiss("OK");
    player.PressBack();
    player.WaitForScreen("home");
    player.Get<TrackController>().EnterCurrentLevel();
    player.WaitForScreen("combat");
    Kestrel::Control::ApprovePurchases();
    player.Wait(2);
    EXPECT_FALSE(player.Sees("boughtName"));
    LawnHand(player).QuitBattle();
    player.Tap("leave");
    AcceptThanks();
    ExpectSettled();
}

TEST_F(Payments, PendingDuringAChangeOfAccountsAreGrantedOnceToTheNewAccount) {
    ExpectFailuresInLog();
    player.SetThrottle("AuthenticatorGoogle", true);
    OpenStoreWithoutGems();
    Kestrel::Control::ScriptPurchase(kPack, 20008);
    TapBuy("gems_100");
    Dismiss("OK");
    ChangeAccounts();
    Kestrel::Control::ApprovePurchases();
    player.ReachHub();
    AcceptThanks();
    ExpectSettled(100 + 100);  // the new account's own gems, and the purchase
}

TEST_F(Payments, ThatWereGrantedAreNotGrantedAgainToAnotherAccount) {
    ExpectFailuresInLog();
    player.SetThrottle("AuthenticatorGoogle", true);
    OpenStoreWithoutGems();
    Kestrel::Control::FailNext("MTX_itemGranted", 20012, "KestrelMTXError");
    TapBuy("gems_100");
    AcceptThanks();
    ChangeAccounts();
    player.ReachHub();
    ExpectSettled();  // the new account has only its own 100 gems
}

TEST_F(Payments, EndWithTheirErrorDialogEvenIfAnEarlierPaymentIsRefusedMeanwhile) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    static std::function<void()> payLate;
    {
        const ReplacedEntry slow(
            sdk.MTX_purchaseItem, [](const char* sku, auto... callbacks) -> KestrelNativeError* {
                payLate = [=, sku = std::string(sku)] { sdk.MTX_purchaseItem(sku.c_str(), callbacks...); };
                return nullptr;
            });
        TapBuy("gems_100");
        player.WaitUntil("the SDK is asked", [] { return payLate != nullptr; });
    }
    player.Navigate("close_transaction_flow");
    player.WaitForScreen("noPurchase");

    player.Server().Script(kCheck, {Response::Error(400, 2)}, 9);
    TapBuy("gems_550");
    player.WaitFor("button2");
    const size_t sent = Sends();
    payLate();
    player.WaitUntil("the earlier payment is checked", [&] { return Sends() > sent; });
    player.Wait(1);
    Dismiss("OK");
    ExpectInputWorks();
}

TEST_F(Payments, ThatArePendingWarnThePlayerNotToPayAgain) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    Kestrel::Control::ScriptPurchase(kPack, 20008);
    TapBuy("gems_100");
    EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("please don’t buy it again"));
    player.SavePicture("store-unfinished");
    Dismiss("OK");

    Kestrel::Control::SetNetwork([](const std::string& call) {
        return Kestrel::Control::Journey{.isAnswerLost = call == "KestrelBridge_MTX_purchaseItem"};
    });
    TapBuy("gems_100");
    EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("please don’t buy it again"));
    Kestrel::Control::SetNetwork({});
    Dismiss("OK");

    for (const Response& trouble : {Response::Error(500, 0), Response::Error(500, 4)}) {
        player.Server().Script(kCheck, {trouble}, 3);
        TapBuy("gems_100");
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("please don’t buy it again"));
        Dismiss("Try again");
        AcceptThanks();
    }

    player.Server().Script(kCheck, {Response{}, Delivery::Dropped}, 9);
    TapBuy("gems_100");
    for (const char* button : {"Try again", "Try again", "Restart"}) {
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("please don’t buy it again"));
        EXPECT_EQ(player.Read("button1"), button);
        Dismiss(button);
    }
}

// A Wi-Fi that wants a login, for example, answers the game's calls with its own page.
TEST_F(Payments, WithAnAnswerFromSomebodyElseAreGrantedAfterARestart) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    player.Server().Script(kCheck, {Response{.body = "<html>Log in</html>"}});
    TapBuy("gems_100");
    EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("please don’t buy it again"));
    Dismiss("Restart");
    AcceptThanks();
    ExpectSettled();
}

TEST_F(Payments, ThatThePlayerWasThankedForShowNoErrorIfTheSdkCannotCloseThem) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    Kestrel::Control::FailNext("MTX_itemGranted", 20013, "KestrelMTXError", 2);
    for (int i = 0; i < 2; ++i) {
        TapBuy("gems_100");
        AcceptThanks();
    }
    StartAgain();
    player.WaitUntil("the SDK's start", [] { return Larkhill::Injector::Instance() != nullptr; });
    Kestrel::Control::FailNext("MTX_resumeTransaction", 20013, "KestrelMTXError");
    player.ReachHub();
    player.Wait(5);
    EXPECT_FALSE(player.Sees("prefab.ui_ErrorDialog"));
    EXPECT_FALSE(player.Sees("endPurchase"));
    EXPECT_EQ(Kestrel::Control::UnfinishedTransactionIds().size(), 1u);

    StartAgain();
    player.Server().Script(kCheck, {Response{500}}, 9);
    player.ReachHub();
    ExpectSettled(200);
}

TEST_F(Payments, ThatTheSdkRefusesToResumeWarnThePlayerNotToPayAgain) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    KestrelBridge_MTX::PurchaseItem(kPack, {}, {}, "");
    StartAgain();
    {
        // Returns an error at once, instead of passing it to a callback.
        const ReplacedEntry refusing(sdk.MTX_resumeTransaction, [](auto...) -> KestrelNativeError* {
            Kestrel::Control::FailNext("MTX_purchaseItem", 20013, "KestrelMTXError");
            return sdk.MTX_purchaseItem(kPack.c_str(), nullptr, nullptr, nullptr, nullptr, "");
        });
        player.ReachHub();
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("please don’t buy it again"));
        Dismiss("OK");
        ExpectInputWorks();
    }
    Recover();
    ExpectSettled();
}

TEST_F(Payments, ThatTheSdkCannotResumeYetSayWhatThePlayerCanDo) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    KestrelBridge_MTX::PurchaseItem(kPack, {}, {}, "");
    const std::pair<int, const char*> failures[] = {
        {20000, "signed in"}, {20004, "contact support"}, {20013, "please don’t buy it again"}};
    for (const auto& [code, advice] : failures) {
        StartAgain();
        player.Frame();
        Kestrel::Control::FailNext("MTX_resumeTransaction", code, "KestrelMTXError");
        player.ReachHub();
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr(advice));
        Dismiss("OK");
    }
    Recover();
    ExpectSettled();
}

TEST_F(Payments, TheBackKeyClosesEachErrorOfTheSdkAndTheStoreWorksAgain) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    const std::pair<int, const char*> failures[] = {{20000, "update-store-app"},
                                                    {20013, "try-later"},
                                                    {20004, "restart-or-support"},
                                                    {20018, "ask-parents"},
                                                    {20021, "restart"}};
    for (const auto& [code, advice] : failures) {
        Kestrel::Control::ScriptPurchase(kPack, code);
        TapBuy("gems_100");
        player.WaitFor("button1");
        player.Wait(1);
        player.SavePicture(std::string("store-failure-") + advice);
        player.PressBack();
        player.WaitUntilGone("button1");
        ExpectInputWorks();
    }
}

TEST_F(Payments, AreRefusedOnAFullDiskBeforeTheyCostAnything) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    {
        const FullDisk disk("purchases");
        TapBuy("gems_100");
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("try again later"));
        player.SavePicture("store-full-disk");
        Dismiss("OK");
        ExpectSettled(0);
    }
    TapBuy("gems_100");
    AcceptThanks();
    ExpectSettled();
    Recover(0);
    ExpectSettled();
}

// The server runs on the player's device, so the error says that the device is full.
TEST_F(Payments, InGemsNameAFullDiskAndSucceedOnceThereIsRoom) {
    for (const char* error : {"Http[507]", "MaxGameServerUserRetriesReached"})
        player.ExpectError(error);
    player.ReachHub();
    const int64_t gems = Balance();
    std::string unfinished;
    for (const auto& file : std::filesystem::directory_iterator(player.DataFolder() + "/server/players"))
        if (!file.path().has_extension()) unfinished = file.path().string() + "~wip";
    for (const std::vector<const char*>& answers :
         {std::vector{"Try again", "Try again", "Restart"}, {"Try again"}}) {
        std::filesystem::create_symlink("/dev/full", unfinished);
        OpenStore();
        TapBuy("acorns_500");
        ConfirmPayment();
        for (const char* answer : answers) {
            EXPECT_EQ(player.Read("prefab.ui_ErrorDialog/_title"), "Not enough space");
            EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("device is full"));
            EXPECT_EQ(Balance(), gems);
            if (answer == answers.back()) std::filesystem::remove(unfinished);
            Dismiss(answer);
        }
        if (answers.size() > 1) player.WaitForScreen("home");
    }
    AcceptThanks();
    ExpectInputWorks();
    EXPECT_EQ(Balance(), gems - 40);
}

TEST_F(Payments, ACancelledPaymentShowsNoErrorAndAForgedPaymentNeverReturns) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    BeaconLog beacons;
    Kestrel::Control::ScriptPurchase(kPack, 20003);
    TapBuy("gems_100");
    player.Wait(1);
    EXPECT_FALSE(player.Sees("button1"));
    EXPECT_EQ(Sends(), 0u);
    const JsonNode event = beacons.Named("error").at(0);
    EXPECT_EQ(event["type"].Value() + " " + event["errId"].Value() + " " + event["price"].Value(),
              "disconnect USER_CANCELED 0.99");
    ExpectSettled(0);

    const ReplacedEntry receipt(sdk.MTXTransaction_getReceipt,
                                [](KestrelNativeTransaction*) { return strdup("forged"); });
    TapBuy("gems_100");
    player.WaitFor("button2");
    EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("contact support"));
    player.SavePicture("store-refused-receipt");
    Dismiss("OK");
    ExpectSettled(0);
    EXPECT_EQ(beacons.Named("error").back()["catgid"].Value(), "mtx_errors");
}

TEST_F(Payments, TheSecondOfTwoRecoveredPaymentsIsGrantedEvenIfTheFirstFails) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    KestrelBridge_MTX::PurchaseItem(kPack, {}, {}, "");
    KestrelBridge_MTX::PurchaseItem("com.vantor.grovesiege.bundle_starter", {}, {}, "");
    player.Skip(4 * 24 * 3600);  // the bundle has expired
    StartAgain();
    player.Frame();
    Kestrel::Control::FailNext("MTX_resumeTransaction", 20019, "KestrelMTXError");
    player.ReachHub();
    AcceptThanks();
    ExpectInputWorks();
    EXPECT_EQ(Balance(), 400);

    // ProcessTransactions also ends if a navigation closes its flow.
    bool hasEnded = false;
    player.Server().Script(kCheck, {.delivery = Delivery::HeldBack});
    player.Get<PendingTransactionsProcessor>().ProcessTransactions([&] { hasEnded = true; });
    player.WaitUntil("the check", [&] { return Sends() == 2; });
    player.Navigate("load_pending_transactions");
    player.WaitUntil("the recovery's end", [&] { return hasEnded; });
    player.Server().ReleaseHeld();
    player.Wait(1);
    ExpectSettled(500);
}

TEST_F(Payments, ThatWereInterruptedAreAnnouncedUntilThePlayerIsThankedAndNotAgainAfterwards) {
    OpenStoreWithoutGems();
    KestrelBridge_MTX::PurchaseItem(kPack, {}, {}, "");
    StartAgain();
    player.Server().Script(kCheck, {.delivery = Delivery::HeldBack});
    player.ReachHub();
    player.WaitFor("recovering");
    player.WaitUntil("the check", [&] { return Sends() > 0; });
    player.Server().ReleaseHeld();
    player.Tap("endPurchase");
    while (!player.IsOn("noPurchase") || player.Sees("endPurchase")) {
        ASSERT_FALSE(player.Sees("recovering"));
        player.Frame();
    }
    ExpectSettled();
}

TEST_F(Payments, SurviveASoftReboot) {
    ExpectFailuresInLog();
    OpenStoreWithoutGems();
    player.Server().Script(kCheck, {Response{}, Delivery::HeldBack});
    TapBuy("gems_100");
    player.WaitUntil("the check", [&] { return Sends() > 0; });
    player.SoftReboot();
    player.Server().ReleaseHeld();
    player.ReachHub();
    AcceptThanks();
    ExpectSettled();
}

// Two payments are pending, and the server has not yet answered the client's check of the first.
struct InterruptedRecovery : Payments {
    void Begin(std::optional<Response> firstAnswer = std::nullopt) {
        ExpectFailuresInLog();
        OpenStoreWithoutGems();
        KestrelBridge_MTX::PurchaseItem(kPack, {}, {}, "");
        KestrelBridge_MTX::PurchaseItem("com.vantor.grovesiege.gems_550", {}, {}, "");
        StartAgain();
        player.Server().Script(kCheck, {firstAnswer, Delivery::HeldBack});
        player.ReachHub();
        player.WaitUntil("the check", [&] { return Sends() == 1; });
    }

    void TakeTheFirstFlowAway() {
        player.Navigate("load_pending_transactions");
        player.Wait(0.5);
    }
};

TEST_F(InterruptedRecovery, ALateSuccessOfTheFirstPaymentDoesNotCountForTheSecond) {
    Begin();
    TakeTheFirstFlowAway();
    player.Server().ReleaseHeld();
    AcceptThanks();
    ExpectSettled(650);
}

TEST_F(InterruptedRecovery, ALateRefusalOfTheFirstPaymentDoesNotConsumeTheSecond) {
    Begin(Response::Error(400, 17));
    TakeTheFirstFlowAway();
    player.Server().Script(kCheck, {Response{}, Delivery::Dropped}, 3);
    player.Server().ReleaseHeld();
    player.Wait(3);
    Recover(2);
    ExpectSettled(650);
}

TEST_F(InterruptedRecovery, EndsWithItsScreenAndContinuesLater) {
    Begin();
    auto& processor = player.Get<PendingTransactionsProcessor>();
    player.Navigate("close_transaction_flow");
    player.WaitUntil("the recovery's end", [&] { return processor.PendingTransactionCount() == 0; });
    player.Server().ReleaseHeld();
    player.WaitUntil("the first", [] { return Kestrel::Control::UnfinishedTransactionIds().size() == 1; });
    processor.ProcessTransactions({});
    AcceptThanks();
    ExpectSettled(650);
}

TEST_F(InterruptedRecovery, AFailureDuringAnotherErrorDialogIsReportedAfterIt) {
    Begin(Response::Error(400, 5));
    Kestrel::Control::FailNext("MTX_resumeTransaction", 20013, "KestrelMTXError");
    player.Server().ReleaseHeld();
    player.WaitFor("button1");
    player.Wait(1);
    player.Tap("button1");
    player.Wait(0.5);
    Dismiss("OK");
    ExpectInputWorks();
    Recover(2);
    ExpectSettled(650);
}

// ---- Purchases for gems

struct DealPayments : Payments {
    void Confirm() {
        TapBuy("seeds_burrbow");
        player.Tap("confirm");
    }

    // Checks that one deal was bought and paid. Then resets the purchases, so that the test can buy the deal
    // again.
    void ExpectOneDeal() {
        ExpectInputWorks();
        EXPECT_EQ(Balance(), 70);
        EXPECT_EQ(PurchasesOf("seeds_burrbow"), 1);
        ForgetPurchases();
    }
};

TEST_F(DealPayments, AreChargedOnce) {
    ExpectFailuresInLog();
    OpenStore();
    player.Server().Script(kPurchase, {.delivery = Delivery::Dropped});
    player.Server().Script(kPurchase, {Response{}});
    Confirm();
    AcceptThanks();
    ExpectOneDeal();

    player.Server().Script(kPurchase, {Response{500}}, 3);
    Confirm();
    Dismiss("Try again");
    AcceptThanks();
    ExpectOneDeal();

    TapBuy("seeds_burrbow");
    player.WaitFor("confirm");
    const size_t before = Sends(kPurchase);
    for (int tap = 0; tap < 2; ++tap)
        SendDataAction("ConfirmPurchase", "SelectedStoreOffer");
    player.WaitFor("endPurchase");
    SendDataAction("ConfirmPurchase", "SelectedStoreOffer");
    player.PressBack();
    ExpectOneDeal();
    EXPECT_EQ(Sends(kPurchase), before + 1);

    // A late answer to a closed flow is not taken for the answer to the next flow.
    player.Server().Script(kPurchase, {.delivery = Delivery::HeldBack}, 2);
    Confirm();
    player.WaitUntil("the call", [&] { return Sends(kPurchase) == before + 2; });
    player.Navigate("close_transaction_flow");
    player.WaitForScreen("noPurchase");
    TapBuy("gift_acorns");
    player.Server().ReleaseHeld();
    player.WaitUntil("the next call", [&] { return Sends(kPurchase) == before + 3; });
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("endPurchase"));
    player.Server().ReleaseHeld();
    AcceptThanks();
    ExpectOneDeal();

    for (const bool isWritten : {true, false}) {
        const size_t sends = Sends(kPurchase);
        player.Server().Script(kPurchase,
                               {isWritten ? std::nullopt : std::optional(Response{}), Delivery::Dropped}, 3);
        Confirm();
        player.WaitUntil("the call", [&] { return Sends(kPurchase) > sends; });
        Recover(0);
        EXPECT_EQ(Sends(kPurchase), 0u);
        if (isWritten) ExpectOneDeal();
    }
    EXPECT_EQ(Balance(), 100);
    EXPECT_EQ(PurchasesOf("seeds_burrbow"), 0);
}

TEST_F(DealPayments, ThatAreRepeatedOnTheNextDayLeaveItsDealsInTheStore) {
    ExpectFailuresInLog();
    OpenStore();
    player.Server().Script(kPurchase, {.delivery = Delivery::Dropped}, 3);
    Confirm();
    player.WaitFor("button1");
    player.Skip(24 * 3600);
    player.WaitUntil("the new deals", [this] { return Shows("seeds_lampberry"); });
    Dismiss("Try again");
    AcceptThanks();
    EXPECT_TRUE(Shows("seeds_lampberry"));
}

TEST_F(DealPayments, RepeatedOutsideTheStoreOnTheNextDayBringTheNewDeals) {
    ExpectFailuresInLog();
    player.ReachHub();
    player.Get<GameEventManager>().Broadcast(GameEvents::OpenPersistentQuickStore, "Coins");
    player.WaitFor("quickOffers");
    player.Server().Script(kPurchase, {.delivery = Delivery::Dropped}, 3);
    TapBuy("acorns_500");
    player.Tap("confirm");
    player.WaitFor("button1");
    player.Skip(24 * 3600);
    Dismiss("Try again");
    AcceptThanks();
    OpenStore();
    TapBuy("seeds_lampberry");
    player.Tap("confirm");
    AcceptThanks();
    EXPECT_EQ(Balance(), 100 - 40 - 30);
}

TEST_F(DealPayments, IgnoreTheLateCheckOfAnotherPayment) {
    ExpectFailuresInLog();
    OpenStore();
    const std::optional<Response> success, refusal = Response::Error(400, 16);
    for (const bool isPaid : {true, false}) {
        player.Server().Script(kCheck, {isPaid ? success : refusal, Delivery::HeldBack});
        player.Server().Script(kPurchase, {isPaid ? refusal : success, Delivery::HeldBack});
        const size_t checks = Sends(), calls = Sends(kPurchase);
        TapBuy("gems_100");
        player.WaitUntil("the check", [&] { return Sends() > checks; });
        player.Navigate("close_transaction_flow");
        player.WaitForScreen("noPurchase");
        Confirm();
        player.Server().ReleaseHeld();
        player.WaitUntil("the call", [&] { return Sends(kPurchase) > calls; });
        player.Wait(0.5);
        EXPECT_FALSE(player.Sees("endPurchase"));
        player.Server().ReleaseHeld();
        player.WaitFor(isPaid ? "button1" : "endPurchase");
        EXPECT_EQ(player.Sees("endPurchase"), !isPaid);
        if (isPaid) Dismiss("OK");
    }
}

TEST_F(DealPayments, IgnoreALateSdkResultOfAnotherPayment) {
    ExpectFailuresInLog();
    OpenStore();
    const BeaconLog beacons;
    for (const bool isPaid : {false, true}) {
        ForgetPurchases();
        if (!isPaid) Kestrel::Control::ScriptPurchase(kPack, 20000);
        const size_t calls = Sends(kPurchase);
        Kestrel::Control::HoldReplies(true);
        TapBuy("gems_100");
        player.Navigate("close_transaction_flow");
        player.WaitForScreen("noPurchase");
        player.Server().Script(kPurchase, {.delivery = Delivery::HeldBack});
        Confirm();
        player.WaitUntil("the call", [&] { return Sends(kPurchase) > calls; });
        Kestrel::Control::HoldReplies(false);
        player.Wait(0.5);
        EXPECT_FALSE(player.Sees("button1"));
        player.Server().ReleaseHeld();
        AcceptThanks();
        EXPECT_EQ(PurchasesOf("seeds_burrbow"), 1);
    }
    EXPECT_EQ(beacons.Named("error").size(), 1u);
    player.WaitUntil("the check of the late payment", [&] { return Sends() == 1; });
    ExpectSettled(100 - 30 + 100);
    Recover(0);
    ExpectSettled(100 - 30 + 100);
}

TEST_F(DealPayments, SucceedAfterTheRefusalOfAnEarlierDealWasDismissed) {
    ExpectFailuresInLog();
    OpenStore();
    player.Server().Script(kPurchase, {Response::Error(400, 16), Delivery::HeldBack});
    player.Server().Script(kPurchase, {.delivery = Delivery::HeldBack});
    Confirm();
    player.WaitUntil("the call", [&] { return Sends(kPurchase) == 1; });
    player.Navigate("close_transaction_flow");
    player.WaitForScreen("noPurchase");
    TapBuy("gift_acorns");
    player.Server().ReleaseHeld();
    Dismiss("OK");
    player.WaitUntil("the next call", [&] { return Sends(kPurchase) == 2; });
    player.Wait(0.5);
    player.Server().ReleaseHeld();
    AcceptThanks();
}

TEST_F(DealPayments, ARefusalCanOnlyBeAcknowledged) {
    ExpectFailuresInLog();
    OpenStore();
    const std::tuple<int, int, const char*> purchases[] = {
        {30, 0, ""}, {30, 15, "price or your balance has changed"}, {60, 0, ""}, {60, 16, "already bought"}};
    for (const auto& [gems, code, text] : purchases) {
        InventoryResource payment;
        payment.SetType(CurrencyAlias);
        payment.SetValue("Gems");
        payment.SetQuantity(gems);
        int64_t heard = -1;
        player.Get<StoreApi>().PurchaseOffer(
            "seeds_burrbow", {payment}, {},
            [&](const ::PurchaseRequest&, const TallowError& error) { heard = error.ErrorCode(); });
        player.WaitUntil("the answer", [&] { return heard >= 0; });
        EXPECT_EQ(heard, code);
        if (code == 0) continue;
        EXPECT_FALSE(player.Sees("button2"));
        player.Wait(0.5);
        player.SavePicture("store-refusal-" + std::to_string(code));
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr(text));
        player.Tap("button1");
        player.WaitUntilGone("button1");
    }

    // A purchase through the screens is refused if the server has fewer gems on record than the client.
    BeaconLog beacons;
    ForgetPurchases();
    SetBalance("Gems", 0);
    Confirm();
    player.WaitFor("button1");
    player.Wait(0.5);
    player.SavePicture("store-refusal-15");
    EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("your balance has changed"));
    player.Tap("button1");
    player.WaitUntil("the true balance", [] { return Balance() == 0; });
    ExpectInputWorks();
    const JsonNode event = beacons.Named("error").at(0);
    EXPECT_EQ(event["sku_id"].Value() + " " + event["price"].Value() + " " + event["currency"].Value(),
              "seeds_burrbow 30 Gems");
}

}  // namespace
}  // namespace Tallow
