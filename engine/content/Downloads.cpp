#include "engine/content/Downloads.h"

#include <algorithm>
#include <set>
#include <utility>

#include "engine/content/Installation.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"

namespace Engine::Content::Downloads {

namespace {

struct Transfer {
    std::shared_ptr<Bundle> bundle;  // for a catalog: a nameless bundle that only holds the download settings
    std::string path;
    std::function<void(std::string bytes)> accept;  // throws if the bytes are wrong
    std::vector<std::function<void(const std::string&)>> waiting;
    bool isUnderWay = false;
    int32_t failures = 0;
};

struct TransferQueue {
    Fetcher fetcher;
    PermissionHook permissionHook;
    std::function<void(const Bundle&, bool)> bundleObserver;
    int32_t limit = INT32_MAX;
    std::set<int32_t> paused;
    std::vector<std::shared_ptr<Transfer>> transfers;
};

TransferQueue& transferQueue = *new TransferQueue;

void StartTransfers();

void OnAnswer(std::shared_ptr<Transfer> transfer, Answer answer) {
    try {
        if (answer.error.empty()) transfer->accept(std::move(answer.bytes));
    } catch (const std::exception& error) {
        answer.error = error.what();
    }
    transfer->isUnderWay = false;
    if (!answer.error.empty() && transfer->failures++ < transfer->bundle->retryCount) {
        Log::Warning("AssetBundleProvider: Web request " + transfer->path + " failed with error '" +
                     answer.error + "', retrying (" + std::to_string(transfer->failures) + "/" +
                     std::to_string(transfer->bundle->retryCount) + ")...");
    } else {
        std::erase(transferQueue.transfers, transfer);
        if (transferQueue.bundleObserver && transfer->path.starts_with("bundles/"))
            transferQueue.bundleObserver(*transfer->bundle, answer.error.empty());
        if (!answer.error.empty())
            answer.error = "RemoteAssetBundleProvider unable to load from url " + transfer->path +
                           ", result='" + answer.error + "'.";
        for (const auto& onDone : transfer->waiting)
            onDone(answer.error);
    }
    StartTransfers();
}

// Requests the file of a transfer. Only the queue owns the transfers, so answers to a transfer that Reset has
// dropped are ignored.
void Send(const std::weak_ptr<Transfer>& weak) {
    auto transfer = weak.lock();
    if (!transfer) return;
    auto onAnswer = [weak](Answer answer) {
        Post([weak, answer = std::move(answer)]() mutable {
            if (auto answered = weak.lock()) OnAnswer(answered, std::move(answer));
        });
    };
    if (!transferQueue.fetcher) return onAnswer({"There is no server for content"});
    const Bundle& bundle = *transfer->bundle;
    transferQueue.fetcher({transfer->path, bundle.timeoutInSeconds, bundle.redirectLimit, bundle.size},
                          onAnswer);
}

std::shared_ptr<Transfer> NextTransfer() {
    std::shared_ptr<Transfer> next;
    int32_t underWay = 0;
    for (const auto& transfer : transferQueue.transfers) {
        const int32_t priority = transfer->bundle->priority;
        if (transfer->isUnderWay)
            ++underWay;
        else if (!transferQueue.paused.contains(priority) && (!next || priority > next->bundle->priority))
            next = transfer;
    }
    return underWay < transferQueue.limit ? next : nullptr;
}

void StartTransfers() {
    while (auto transfer = NextTransfer()) {
        transfer->isUnderWay = true;
        auto start = [weak = std::weak_ptr(transfer)] { Send(weak); };
        if (transferQueue.permissionHook)
            transferQueue.permissionHook(start);
        else
            start();
    }
}

}  // namespace

void SetFetcher(Fetcher fetcher) { transferQueue.fetcher = std::move(fetcher); }
bool HasFetcher() { return bool(transferQueue.fetcher); }
void SetPermissionHook(PermissionHook hook) { transferQueue.permissionHook = std::move(hook); }

void SetBundleObserver(std::function<void(const Bundle&, bool)> observer) {
    transferQueue.bundleObserver = std::move(observer);
}

void SetParallelLimit(int32_t limit) {
    transferQueue.limit = std::max(limit, 1);
    StartTransfers();
}

void SetPaused(int32_t priority, bool isPaused) {
    if (isPaused)
        transferQueue.paused.insert(priority);
    else
        transferQueue.paused.erase(priority);
    StartTransfers();
}

bool IsProcessing(int32_t priority) {
    auto hasPriority = [&](const auto& transfer) { return transfer->bundle->priority == priority; };
    return !transferQueue.paused.contains(priority) &&
           std::ranges::any_of(transferQueue.transfers, hasPriority);
}

void FetchBundle(const std::shared_ptr<Bundle>& bundle, std::function<void(const std::string&)> onDone) {
    auto& transfers = transferQueue.transfers;
    auto found = std::ranges::find(transfers, bundle, [](const auto& transfer) { return transfer->bundle; });
    if (found == transfers.end()) {
        auto accept = [bundle](std::string bytes) { StoreBundle(*bundle, bytes); };
        found = transfers.insert(found, std::make_shared<Transfer>(Transfer{
                                            bundle, "bundles/" + bundle->hash + "/" + bundle->name, accept}));
    }
    (*found)->waiting.push_back(std::move(onDone));
    StartTransfers();
}

void FetchCatalog(const std::string& hash,
                  std::function<void(const std::string&, std::shared_ptr<const Catalog>)> onDone) {
    if (!IsHash(hash)) return Post([=] { onDone(hash + " is no hash of a catalog", nullptr); });

    auto catalog = std::make_shared<std::shared_ptr<const Catalog>>();
    auto accept = [=](std::string text) {
        if (Sha256(text) != hash) throw std::runtime_error("It is not the catalog of that hash");
        *catalog = std::make_shared<const Catalog>(std::move(text));
        StoreNextCatalog(**catalog);
    };
    transferQueue.transfers.push_back(
        std::make_shared<Transfer>(Transfer{std::make_shared<Bundle>(Bundle{.priority = INT32_MAX}),
                                            "catalogs/" + hash,
                                            accept,
                                            {[=](const std::string& error) { onDone(error, *catalog); }}}));
    StartTransfers();
}

void Reset() { std::exchange(transferQueue, {}); }

}  // namespace Engine::Content::Downloads
