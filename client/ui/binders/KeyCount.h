#pragma once

#include "client/foundation/log/TallowLog.h"
#include "client/ui/binding/SmartBinder.h"

namespace Tallow {

// Returns whether the binder has an allowed number of keys, and logs an error if not.
inline bool CheckKeyCount(const SmartBinderBase& binder, size_t least, size_t most) {
    const size_t count = binder.GetDataKeys().size();
    if (count >= least && count <= most) return true;
    TallowLog::Error(LogCategory::Gameplay,
                     binder.TypeName() + " accepts between " + std::to_string(least) + " and " +
                         std::to_string(most) + " data keys. Key count provided " + std::to_string(count),
                     &binder);
    return false;
}

}  // namespace Tallow
