#pragma once

#include <functional>

#include "engine/content/Catalog.h"

// Brings bundles and catalogs from the server: by priority, then in order, and only so many at a time. A
// bundle that many wait for is fetched once. All is for the main thread.
namespace Engine::Content::Downloads {

struct Request {
    std::string path;  // below the server's folder for content: "catalogs/HASH" or "bundles/HASH/NAME"
    // 0 or less: as the fetcher likes.
    int32_t timeoutInSeconds = 0, redirectLimit = 0;
    int64_t mostBytes = 0;
};

struct Answer {
    std::string error;  // empty if all went well
    std::string bytes;
};

using Fetcher = std::function<void(const Request&, std::function<void(Answer)>)>;
// Gets the start of each download, and may hold it back.
using PermissionHook = std::function<void(std::function<void()> start)>;

void SetFetcher(Fetcher fetcher);
bool HasFetcher();
void SetPermissionHook(PermissionHook hook);
void SetBundleObserver(std::function<void(const Bundle&, bool isStored)> observer);  // of each download's end
void SetParallelLimit(int32_t limit);
void SetPaused(int32_t priority, bool isPaused);  // what is under way goes on
bool IsProcessing(int32_t priority);              // some wait or are under way, and it is not paused

// Both call back later, with an empty error if all went well.
void FetchBundle(const std::shared_ptr<Bundle>& bundle, std::function<void(const std::string& error)> onDone);
void FetchCatalog(const std::string& hash,
                  std::function<void(const std::string& error, std::shared_ptr<const Catalog>)> onDone);

// Forgets all downloads without a word, the pauses, the fetcher, the hook and the observer.
void Reset();

}  // namespace Engine::Content::Downloads
