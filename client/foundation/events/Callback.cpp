#include "client/foundation/events/Callback.h"

#include "client/foundation/injection/Generation.h"

namespace Larkhill {

CallbackBody::CallbackBody(const Object* owner) : _generation(Generation::Number()), _hasOwner(owner) {
    if (owner) _owner = owner->Handle();
}

bool CallbackBody::IsWanted() const {
    return _generation == Generation::Number() && (!_hasOwner || _owner.Get());
}

}  // namespace Larkhill
