#pragma once

#include <string>

#include "client/foundation/util/ObjectPool.h"

namespace Tallow {

// Keeps count of the memory that clones of assets take.
class IExternalAllocationReporter {
  public:
    virtual void ReportMemoryAllocated(const std::string& assetName, bool forClone) = 0;
    virtual void ReportMemoryFreed(const std::string& assetName, bool forClone) = 0;
};

// A pool that reports its clones under the name of their template.
class SceneObjectPool {
  public:
    SceneObjectPool(const Engine::SceneObject& source, IExternalAllocationReporter& reporter,
                    const PoolOptions& options = {});

    Engine::SceneObject* Fetch();
    bool Release(Engine::SceneObject* object) { return _objects.Release(object); }

    // Reports all clones as freed. Call it when the scene has been destroyed.
    void DecrementAllReportedAllocations();

  private:
    void ReportNew(int oldCount);

    ObjectPool<Engine::SceneObject> _objects;
    IExternalAllocationReporter& _reporter;
    std::string _templateAssetId;
};

}  // namespace Tallow
