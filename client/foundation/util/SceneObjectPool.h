#pragma once

#include <string>

#include "client/foundation/util/ObjectPool.h"

namespace Tallow {

// Is notified when an instance of an asset is created or destroyed, so that it can add up the memory of all
// instances.
class IExternalAllocationReporter {
  public:
    virtual void ReportMemoryAllocated(const std::string& assetName, bool forClone) = 0;
    virtual void ReportMemoryFreed(const std::string& assetName, bool forClone) = 0;
};

// A pool of clones. It reports each clone to `reporter`, with the asset name of the template.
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
