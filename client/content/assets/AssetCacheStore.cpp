#include "client/content/assets/AssetCacheStore.h"

#include <algorithm>

#include "client/foundation/util/LowMemoryWarnings.h"
#include "engine/content/Operation.h"

namespace Vantor::LocatablesAssets {

AssetCacheStore::AssetCacheStore() {
    Larkhill::Subscribe<&AssetCacheStore::ClearCache>(Bluefinch::Utils::MemoryUtils::LowMemory, this);
}

void AssetCacheStore::RegisterAssetResource(int32_t bucket, OperationPointer operation) {
    _buckets[bucket][operation->GetLocation().get()].push_back(operation);
}

OperationPointer AssetCacheStore::WithdrawHandleForActiveState(const Engine::Content::Location& location) {
    for (int32_t state : _activeStates) {
        auto& bucket = _buckets[state];
        auto found = bucket.find(&location);
        if (found == bucket.end()) continue;

        OperationPointer taken;
        while (!taken && !found->second.empty()) {
            taken = std::move(found->second.front());
            found->second.pop_front();
            if (!taken->IsValid() || taken->HasFailed() || taken->HasLostInstance())
                std::exchange(taken, nullptr)->Release();
        }
        if (found->second.empty()) bucket.erase(found);
        return taken;
    }
    return nullptr;
}

void AssetCacheStore::StateExited(int32_t bucket) {
    if (auto first = std::ranges::find(_activeStates, bucket); first != _activeStates.end())
        _activeStates.erase(first);
    CleanupExistStateCache(bucket);
}

void AssetCacheStore::ClearCache() {
    for (const auto& [bucket, operations] : _buckets)
        CleanupExistStateCache(bucket);
}

void AssetCacheStore::CleanupExistStateCache(int32_t bucket) {
    for (const auto& [location, operations] : std::exchange(_buckets[bucket], {}))
        for (const OperationPointer& operation : operations)
            operation->Release();
}

}  // namespace Vantor::LocatablesAssets
