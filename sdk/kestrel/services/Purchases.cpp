#include <atomic>
#include <deque>
#include <random>

#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/services/Catalog.h"
#include "sdk/TestReceipt.h"

// A purchase, and how far it has come. Callbacks get a copy, which does not show later changes.
struct KestrelNativeTransaction {
    enum State : int32_t { Failed = 0, Unpaid = 3, Paid = 5, Granted = 6, Complete = 7 };

    std::string id, sku;
    float price = 0;
    double timestamp = 0;
    State state = Failed;
    // True if the client no longer handles the purchase. Once such a purchase is paid,
    // getRecoveredTransactions returns it to the client.
    bool isAbandoned = false;
    std::optional<KestrelNativeError> error = std::nullopt;

    bool IsPaid() const { return state >= Paid; }
};

namespace Kestrel {

namespace {

using Payment = KestrelNativeTransaction;

constexpr const char* kMtxDomain = "KestrelMTXError";
constexpr int32_t kTransactionPending = 20008, kUnrecognizedTransaction = 20010,
                  kInvalidTransactionState = 20011, kPlatformError = 20013, kInvalidSku = 20017,
                  kTransactionDeferred = 20018;
const KestrelNativeError kNetworkFailure{kPlatformError, "The network has failed", kMtxDomain};

// The player's transactions that are not finished yet, oldest first. They are kept across restarts, except
// for those that have failed.
struct Purchases {
    Purchases() {
        StateFile::Load("purchases", [this](const nlohmann::json& kept) {
            std::vector<Payment> read;
            for (const nlohmann::json& entry : kept.at("transactions"))
                read.push_back({entry.at("id"), entry.at("sku"), entry.at("price"), entry.at("timestamp"),
                                entry.at("state"), true});
            transactions = std::move(read);
        });
    }

    void Save() const {
        nlohmann::json kept = nlohmann::json::array();
        for (const Payment& each : transactions)
            if (each.state != Payment::Failed)
                kept.push_back({{"id", each.id},
                                {"sku", each.sku},
                                {"price", each.price},
                                {"timestamp", each.timestamp},
                                {"state", each.state}});
        StateFile::Save("purchases", {{"transactions", kept}});
    }

    Payment* Find(const std::string& id) {
        const auto found = std::ranges::find(transactions, id, &Payment::id);
        return found == transactions.end() ? nullptr : &*found;
    }

    std::vector<Payment> transactions;
    // The error codes with which the next purchases of an item will end, by the item's SKU.
    std::map<std::string, std::deque<int32_t>> scriptedCodes;
};

// Makes a random id, not a counted one. The server grants each id only once, and may remember it longer than
// this device does.
std::string NewTransactionId() {
    std::random_device random;
    std::string id = "test.";
    for (int i = 0; i < 24; ++i)
        id += "0123456789abcdef"[random() % 16];
    return id;
}

std::atomic<int> paymentCount = 0;

Payment Pay(const KestrelNativeCatalogItem& item) {
    const auto purchases = Use<Purchases>();
    Payment transaction{NewTransactionId(), item.sku, item.price, Started().unixMicroseconds() / 1e6,
                        Payment::Paid};
    std::optional<KestrelNativeError> error;
    if (std::deque<int32_t>& codes = purchases->scriptedCodes[item.sku]; !codes.empty()) {
        error = {codes.front(), "Scripted outcome of a purchase", kMtxDomain};
        codes.pop_front();
        const bool waits = error->code == kTransactionPending || error->code == kTransactionDeferred;
        transaction.state = waits ? Payment::Unpaid : Payment::Failed;
    }
    try {
        Change(purchases.state, [&] { purchases->transactions.push_back(transaction); });
    } catch (const std::filesystem::filesystem_error& exception) {
        return {.sku = item.sku, .error = KestrelNativeError{kPlatformError, exception.what(), kMtxDomain}};
    }
    transaction.error = error;
    if (transaction.IsPaid()) ++paymentCount;
    return transaction;
}

template <class Predicate>
Payment** NewTransactionList(Predicate isListed) {
    const auto purchases = Use<Purchases>();
    auto** list = static_cast<Payment**>(std::calloc(purchases->transactions.size() + 1, sizeof(void*)));
    size_t count = 0;
    for (const Payment& transaction : purchases->transactions)
        if (isListed(transaction)) list[count++] = new Payment(transaction);
    return list;
}

void DisposeAllLater(std::vector<void*> allData) {
    Later([allData = std::move(allData)] {
        for (void* data : allData)
            DisposeAfterLastReply(data);
    });
}

struct TransactionListener {
    KestrelTransactionCallback callback;
    void* data;

    void operator()(const Payment& transaction) const { callback(new Payment(transaction), data); }
};

// Calls `step` for a transaction on the worker thread, or onFailure if the request fails. Returns an error at
// once if the transaction is unknown or, with needsPayment, not paid. `entry` names the SDK function, for
// tests that make it fail.
KestrelNativeError* TakeStep(const char* entry, const std::string& id, bool needsPayment,
                             TransactionListener onFailure, std::function<void(Purchases&, Payment&)> step) {
    const auto purchases = Use<Purchases>();
    const Payment* known = purchases->Find(id);
    if (!known) return NewError(kUnrecognizedTransaction, "There is no transaction " + id, kMtxDomain);
    if (needsPayment && !known->IsPaid())
        return NewError(kInvalidTransactionState, id + " is not paid", kMtxDomain);

    const Control::Journey journey = BeginJourney(entry);
    auto failure = std::shared_ptr<const KestrelNativeError>(TakeScriptedFailure(entry));
    if (journey.isRequestLost) failure = std::make_shared<KestrelNativeError>(kNetworkFailure);
    const auto takeStep = [=, asked = *known]() mutable {
        const auto now = Use<Purchases>();
        Payment* transaction = now->Find(id);
        if (transaction && !failure) return step(now.state, *transaction);
        asked.error =
            failure ? *failure : KestrelNativeError{kUnrecognizedTransaction, id + " has ended", kMtxDomain};
        onFailure(asked);
    };
    Later(takeStep, journey.delay);
    return nullptr;
}

}  // namespace

void Control::ScriptPurchase(const std::string& sku, int32_t code) {
    Use<Purchases>()->scriptedCodes[sku].push_back(code);
}

void Control::ApprovePurchases() {
    const auto purchases = Use<Purchases>();
    for (Payment& transaction : purchases->transactions) {
        if (transaction.state != Payment::Unpaid) continue;
        transaction.state = Payment::Paid;
        transaction.isAbandoned = true;
    }
    TryToSave(purchases.state);
    Kestrel::PostNotice("kestrel.notification.mtx.transactionsrecovered");
}

int Control::PaymentCount() { return paymentCount; }

std::vector<std::string> Control::UnfinishedTransactionIds() {
    const auto purchases = Use<Purchases>();
    std::vector<std::string> ids;
    for (const Payment& transaction : purchases->transactions)
        ids.push_back(transaction.id);
    return ids;
}

extern "C" {

// Starts a purchase. Never calls the receipt callback, because the client takes such a call for a failure.
KestrelNativeError* KestrelBridge_MTX_purchaseItem(const char* sku, KestrelTransactionCallback,
                                                   void* receiptData, KestrelTransactionCallback callback,
                                                   void* data, const char*) {
    const std::optional<KestrelNativeCatalogItem> item = Catalog::Find(Text(sku));
    KestrelNativeError* refusal = TakeScriptedFailure(__func__);
    if (!refusal && !item) refusal = NewError(kInvalidSku, "Nothing is sold as " + Text(sku), kMtxDomain);
    const Control::Journey journey = BeginJourney(__func__);
    const auto pay = [=] {
        Payment answer = journey.isRequestLost ? Payment{.sku = item->sku} : Pay(*item);
        if (journey.isRequestLost || journey.isAnswerLost) answer.error = kNetworkFailure;
        callback(new Payment(answer), data);
    };
    if (!refusal) Later(pay, journey.delay);
    DisposeAllLater({receiptData, data});
    return refusal;
}

// Notes that the server has granted the item. Only this step consumes the payment. If this step can't be
// saved, it may be repeated after the next start. That does no harm, because the server grants each payment
// only once.
KestrelNativeError* KestrelBridge_MTX_itemGranted(const char* id, int32_t,
                                                  KestrelTransactionCallback callback, void* data) {
    const TransactionListener onGranted{callback, data};
    KestrelNativeError* refusal =
        TakeStep(__func__, Text(id), true, onGranted, [=](Purchases& purchases, Payment& transaction) {
            transaction.state = Payment::Granted;
            TryToSave(purchases);
            onGranted(transaction);
        });
    DisposeAllLater({data});
    return refusal;
}

// Removes the transaction only if it has failed or its item has been granted. The client also finalises after
// a mere network failure, and must not lose a transaction that is paid, or may yet be paid.
KestrelNativeError* KestrelBridge_MTX_finalizeTransaction(const char* id, KestrelTransactionCallback callback,
                                                          void* data) {
    const TransactionListener onFinalized{callback, data};
    KestrelNativeError* refusal =
        TakeStep(__func__, Text(id), false, onFinalized, [=](Purchases& purchases, Payment& transaction) {
            transaction.isAbandoned = true;
            Payment answer = transaction;
            if (answer.state == Payment::Granted || answer.state == Payment::Failed) {
                if (answer.IsPaid()) answer.state = Payment::Complete;
                std::erase_if(purchases.transactions,
                              [&](const Payment& each) { return each.id == answer.id; });
                TryToSave(purchases);
            }
            onFinalized(answer);
        });
    DisposeAllLater({data});
    return refusal;
}

KestrelNativeError* KestrelBridge_MTX_resumeTransaction(
    const char* id, KestrelTransactionCallback, void* receiptData,
    KestrelTransactionCallback purchaseCallback, void* purchaseData, KestrelTransactionCallback grantCallback,
    void* grantData, KestrelTransactionCallback, void* finalizeData) {
    const TransactionListener onPurchased{purchaseCallback, purchaseData},
        onGranted{grantCallback, grantData};
    KestrelNativeError* refusal =
        TakeStep(__func__, Text(id), true, onPurchased, [=](Purchases&, Payment& transaction) {
            (transaction.state == Payment::Granted ? onGranted : onPurchased)(transaction);
        });
    DisposeAllLater({receiptData, purchaseData, grantData, finalizeData});
    return refusal;
}

// Restores nothing, because everything that is sold is a consumable. Only reports that the restore has
// finished.
void KestrelBridge_MTX_restorePurchasedTransactions() {
    PostNotice("kestrel.notification.mtx.restorepurchasedtransactionsfinished", R"({"result":"1"})");
}

Payment** KestrelBridge_MTX_getPurchasedTransactions() {
    return NewTransactionList([](const Payment& each) { return each.IsPaid(); });
}

Payment** KestrelBridge_MTX_getPendingTransactions() {
    return NewTransactionList([](const Payment& each) { return each.state == Payment::Unpaid; });
}

Payment** KestrelBridge_MTX_getRecoveredTransactions() {
    return NewTransactionList([](const Payment& each) { return each.IsPaid() && each.isAbandoned; });
}

// Never calls the handler, because there are no promoted payments here.
void KestrelBridge_MTX_registerPromotedPaymentHandler(KestrelPromotedPaymentCallback, void* data) {
    DisposeRemovedListener(data);
}

// ---- The values of a transaction, which are empty if the pointer is null

char* KestrelBridge_MTXTransaction_getTransactionId(Payment* transaction) {
    return transaction ? NewText(transaction->id) : nullptr;
}

char* KestrelBridge_MTXTransaction_getItemSku(Payment* transaction) {
    return transaction ? NewText(transaction->sku) : nullptr;
}

int32_t KestrelBridge_MTXTransaction_getState(Payment* transaction) {
    return transaction ? transaction->state : 0;
}

float KestrelBridge_MTXTransaction_getPriceDecimal(Payment* transaction) {
    return transaction ? transaction->price : 0;
}

char* KestrelBridge_MTXTransaction_getItemSellId(Payment* transaction) {
    return transaction ? NewText("test." + transaction->sku) : nullptr;
}

double KestrelBridge_MTXTransaction_getTimestamp(Payment* transaction) {
    return transaction ? transaction->timestamp : 0;
}

char* KestrelBridge_MTXTransaction_getReceipt(Payment* transaction) {
    return transaction && transaction->IsPaid() ? NewText(TestReceipt(transaction->id, transaction->sku))
                                                : nullptr;
}

char* KestrelBridge_MTXTransaction_getAdditionalInfo(Payment*) { return NewText(Catalog::kAdditionalInfo); }

KestrelNativeError* KestrelBridge_MTXTransaction_getError(Payment* transaction) {
    return transaction && transaction->error ? new KestrelNativeError(*transaction->error) : nullptr;
}

void KestrelBridge_MTXTransaction_Dispose(Payment* transaction) { delete transaction; }
}

}  // namespace Kestrel
