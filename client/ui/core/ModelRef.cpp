/*
 * Completes new objects by injection, and ends unreferenced ones.
 */
#include "client/ui/core/ModelRef.h"

#include "client/foundation/injection/Injector.h"
#include "client/ui/core/ModelObjectPool.h"

namespace Tallow {

void CountedObject::FinishConstruction() {
    if (Larkhill::Injector* injector = Larkhill::Injector::Instance())
        injector->Inject(*this);
    else
        PostConstruct();
}

void CountedObject::Free() {
    if (!_pool) return delete this;
    // Both are read before the destructor ends the object. The cast finds the start of the whole
    // block.
    ModelObjectPool* pool = _pool;
    void* memory = dynamic_cast<void*>(this);
    this->~CountedObject();
    pool->PutObject(memory);
}

}  // namespace Tallow
