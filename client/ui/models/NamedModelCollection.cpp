/*
 * Gets each group of models from the object pool, passing on the name it is given.
 */
#include "client/ui/models/NamedModelCollection.h"

#include "client/ui/core/ModelObjectPool.h"

namespace Tallow {

ModelRef<NamedModelCollection> NamedModelCollection::Create(std::string_view modelName) {
    return ModelObjectPool::GetObject<NamedModelCollection>(modelName);
}

}  // namespace Tallow
