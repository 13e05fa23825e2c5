#pragma once

#include <deque>
#include <map>

#include "client/content/assets/AssetRequest.h"

namespace Vantor::LocatablesAssets {

// Keeps loaded assets and instances in memory, so that later requests need not load them again. Each load
// operation is stored in one of several buckets, and only active buckets serve requests. The store empties
// itself when memory runs low.
class AssetCacheStore final : public Larkhill::Object {
  public:
    AssetCacheStore();

    void RegisterAssetResource(int32_t bucket, OperationPointer operation);
    // Removes an operation for the location from the store, and returns it. Looks in the first active bucket
    // that has operations for the location, and takes the oldest usable one. Returns null if there is no
    // usable operation.
    OperationPointer WithdrawHandleForActiveState(const Engine::Content::Location& location);

    void StateEntered(int32_t bucket) { _activeStates.push_back(bucket); }
    void StateExited(int32_t bucket);  // releases the contents of the bucket
    void ClearCache();

  private:
    void CleanupExistStateCache(int32_t bucket);

    std::map<int32_t, std::map<const Engine::Content::Location*, std::deque<OperationPointer>>> _buckets;
    std::vector<int32_t> _activeStates;
};

}  // namespace Vantor::LocatablesAssets
