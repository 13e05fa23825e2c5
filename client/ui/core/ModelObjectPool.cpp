/*
 * Hands out raw blocks of one size, from the free list if it has any, and deletes the listed
 * blocks when LowMemory is raised.
 */
#include "client/ui/core/ModelObjectPool.h"

#include "client/foundation/util/LowMemoryWarnings.h"

namespace Tallow {

ModelObjectPool::ModelObjectPool(size_t size) : _size(size) {
    Larkhill::Subscribe<&ModelObjectPool::ClearPool>(Bluefinch::Utils::MemoryUtils::LowMemory, this);
}

void ModelObjectPool::WarmPool(int count) {
    for (int i = 0; i < count; ++i)
        _free.push_back(::operator new(_size));
}

// Blocks of living models aren't in the list, so they stay valid.
void ModelObjectPool::ClearPool() {
    for (void* memory : std::exchange(_free, {}))
        ::operator delete(memory);
}

void* ModelObjectPool::TakeMemory() {
    if (_free.empty()) {
        ++_objectsCreated;
        return ::operator new(_size);
    }
    ++_poolHits;
    void* memory = _free.back();
    _free.pop_back();
    return memory;
}

}  // namespace Tallow
