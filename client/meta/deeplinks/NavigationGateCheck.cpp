#include "client/meta/deeplinks/NavigationGateCheck.h"

#include <fmt/format.h>

#include "client/meta/deeplinks/format/DeeplinkOperation.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(NavigationGateCheck);

void NavigationGateCheck::EvaluateGatepass(const INamedValueService& namedValues,
                                           DeeplinkOperation& operation) const {
    if (namedValues.IsDisabled(NamedThrottles::NavigationGatecheckEnabled)) return;
    const auto nameOf = [](ThrottleStatus status) {
        return status == ThrottleStatus::Enabled ? "Enabled" : "Disabled";
    };
    for (const auto& [throttle, expected] : _nvsGatePasses) {
        const ThrottleStatus current = NamedValueUtils::GetThrottleStatus(namedValues.IsEnabled(throttle));
        if (current == expected) continue;
        operation.AddFailure(DeeplinkFailureReasons::NvsGatePassFailure,
                             fmt::format("Throttle: {}, Expected: {}, Current: {}", throttle,
                                         nameOf(expected), nameOf(current)));
    }
}

}  // namespace Tallow
