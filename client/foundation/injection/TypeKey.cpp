#include "client/foundation/injection/TypeKey.h"

#include "engine/core/TypeName.h"

namespace Larkhill {

std::string NameOf(TypeKey type) {
    std::string name = Engine::TypeName(**type);
    name.pop_back();  // removes the "*", because a key contains the type of a pointer
    return name;
}

}  // namespace Larkhill
