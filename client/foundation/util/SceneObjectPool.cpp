#include "client/foundation/util/SceneObjectPool.h"

namespace Tallow {

SceneObjectPool::SceneObjectPool(const Engine::SceneObject& source, IExternalAllocationReporter& reporter,
                                 const PoolOptions& options)
    : _objects(source, options), _reporter(reporter), _templateAssetId(source.Name()) {
    ReportNew(0);
}

Engine::SceneObject* SceneObjectPool::Fetch() {
    const int oldCount = _objects.CreatedCount();
    Engine::SceneObject* object = _objects.Fetch();
    ReportNew(oldCount);
    return object;
}

void SceneObjectPool::DecrementAllReportedAllocations() {
    for (int i = 0; i < _objects.CreatedCount(); ++i)
        _reporter.ReportMemoryFreed(_templateAssetId, true);
}

void SceneObjectPool::ReportNew(int oldCount) {
    for (int i = oldCount; i < _objects.CreatedCount(); ++i)
        _reporter.ReportMemoryAllocated(_templateAssetId, true);
}

}  // namespace Tallow
