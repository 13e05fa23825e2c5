#include "client/debug/DebugInitializations.h"

#include <algorithm>

#include "client/foundation/steps/Initializer.h"

namespace Tallow {

void DebugInitializations::Add(BootPoint point, Getter manager) {
    if (!std::ranges::count(_managers, std::pair(point, manager))) _managers.emplace_back(point, manager);
}

// Starts the debug managers that were added for `point`. The boot does not wait for them.
void DebugInitializations::Reach(BootPoint point) {
    Initializer::Steps managers;
    for (const auto& [itsPoint, manager] : _managers)
        if (itsPoint == point) managers.push_back(manager());
    Initializer::Parallel(managers, {});
}

}  // namespace Tallow
