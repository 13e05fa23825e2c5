#pragma once

#include <functional>

#include "engine/content/Catalog.h"

// Downloads bundles and catalogs from the server, only a limited number at a time. The highest priority comes
// first and, among equal priorities, the oldest request. A bundle that several callers wait for is fetched
// once. Use all this only on the main thread.
namespace Engine::Content::Downloads {

struct Request {
    std::string path;  // below the server's folder for content: "catalogs/HASH" or "bundles/HASH/NAME"
    // If a limit is 0 or less, the fetcher chooses it.
    int32_t timeoutInSeconds = 0, redirectLimit = 0;
    int64_t mostBytes = 0;
};

struct Answer {
    std::string error;  // empty if all went well
    std::string bytes;
};

using Fetcher = std::function<void(const Request&, std::function<void(Answer)>)>;
// Decides when a download may begin. The hook is called before each download and must call `start`, at once
// or later.
using PermissionHook = std::function<void(std::function<void()> start)>;

void SetFetcher(Fetcher fetcher);
bool HasFetcher();
void SetPermissionHook(PermissionHook hook);
// `observer` is called when the download of a bundle has succeeded or finally failed.
void SetBundleObserver(std::function<void(const Bundle&, bool isStored)> observer);
void SetParallelLimit(int32_t limit);
void SetPaused(int32_t priority, bool isPaused);  // doesn't stop downloads that have begun
// True if downloads of this priority are waiting or under way, and the priority isn't paused.
bool IsProcessing(int32_t priority);

// FetchBundle and FetchCatalog call back later, with an empty error if all went well.
void FetchBundle(const std::shared_ptr<Bundle>& bundle, std::function<void(const std::string& error)> onDone);
void FetchCatalog(const std::string& hash,
                  std::function<void(const std::string& error, std::shared_ptr<const Catalog>)> onDone);

// Drops all downloads without calling back, and resets all settings, the fetcher, the hook and the observer.
void Reset();

}  // namespace Engine::Content::Downloads
