#pragma once

#include "client/foundation/injection/Object.h"
#include "client/foundation/util/SceneObjectPool.h"

namespace Vantor::LocatablesAssets {

// Adds up the memory of all instances that the asset manager and the SceneObjectPools report. The sizes are
// taken from the catalog.
class AssetMemoryMonitor final : public Larkhill::Object, public Tallow::IExternalAllocationReporter {
  public:
    void ReportMemoryAllocated(const std::string& assetName, bool forClone) override;
    void ReportMemoryFreed(const std::string& assetName, bool forClone) override;

    int64_t CurrentMemoryUsage() const { return _currentMemoryUsage; }
    bool IsFull() const { return !HasFreeSpace(0); }
    bool HasFreeSpace(int64_t requestedBytes) const {
        return SoftMemoryLimit >= _currentMemoryUsage + requestedBytes;
    }

    int64_t SoftMemoryLimit = 0;

  private:
    int64_t _currentMemoryUsage = 0;
};

}  // namespace Vantor::LocatablesAssets
