#pragma once

#include <new>
#include <vector>

#include "client/ui/core/ModelRef.h"

namespace Tallow {

// Reuses the memory of one class of small models, since screens create and drop them by the hundred. Each
// model is constructed anew, so it has no listeners or children of the model that had the memory before. The
// pool is emptied when memory is low.
class ModelObjectPool final : public Larkhill::Object {
  public:
    template <class T>
    static ModelObjectPool& Of() {
        // Never destroyed, because models may outlive other statics.
        static ModelObjectPool& pool = *new ModelObjectPool(sizeof(T));
        return pool;
    }

    template <class T, class... Arguments>
    static ModelRef<T> GetObject(Arguments&&... arguments) {
        T* model = new (Of<T>().TakeMemory()) T(std::forward<Arguments>(arguments)...);
        model->_pool = &Of<T>();
        return ModelRef<T>::Adopt(model);
    }

    void WarmPool(int count);
    void ClearPool();

    int Count() const { return static_cast<int>(_free.size()); }
    int PoolHits() const { return _poolHits; }
    int ObjectsCreated() const { return _objectsCreated; }

  private:
    friend class CountedObject;

    explicit ModelObjectPool(size_t size);
    void* TakeMemory();
    void PutObject(void* memory) { _free.push_back(memory); }

    const size_t _size;
    std::vector<void*> _free;
    int _poolHits = 0;
    int _objectsCreated = 0;
};

}  // namespace Tallow
