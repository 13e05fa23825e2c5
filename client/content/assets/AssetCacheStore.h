#pragma once

#include <deque>
#include <map>

#include "client/content/assets/AssetRequest.h"

namespace Vantor::LocatablesAssets {

// Keeps operations, and so their assets and instances, for gets to come: in buckets, of which only the active
// ones are taken from. It empties itself when memory runs low.
class AssetCacheStore final : public Larkhill::Object {
  public:
    AssetCacheStore();

    void RegisterAssetResource(int32_t bucket, OperationPointer operation);
    // The oldest that is still good, from the first active bucket that knows the location; or none.
    OperationPointer WithdrawHandleForActiveState(const Engine::Content::Location& location);

    void StateEntered(int32_t bucket) { _activeStates.push_back(bucket); }
    void StateExited(int32_t bucket);  // releases what is in it
    void ClearCache();

  private:
    void CleanupExistStateCache(int32_t bucket);

    std::map<int32_t, std::map<const Engine::Content::Location*, std::deque<OperationPointer>>> _buckets;
    std::vector<int32_t> _activeStates;
};

}  // namespace Vantor::LocatablesAssets
