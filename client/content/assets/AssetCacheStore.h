#pragma once

#include <deque>
#include <map>

#include "client/content/assets/AssetRequest.h"

namespace Vantor::LocatablesAssets {

// Keeps loaded assets and instances for later requests. Stores the load operation of each in a bucket. Only
// active buckets serve requests. The store empties itself when memory runs low.
class AssetCacheStore final : public Larkhill::Object {
  public:
    AssetCacheStore();

    void RegisterAssetResource(int32_t bucket, OperationPointer operation);
    // Removes and returns the oldest usable operation for the location, from the first active bucket that has
    // one. Returns null if there is none.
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
