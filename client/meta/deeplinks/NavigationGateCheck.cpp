/*
 * Checks the conditions that a node of the navigation tree sets for deeplinks. Apart from the two
 * early returns, each unmet condition adds its own failure with the expected and current values,
 * so one check can report several reasons. A gate with empty lists that is not closed lets every
 * link pass.
 */
#include "client/meta/deeplinks/NavigationGateCheck.h"

#include <fmt/format.h>

#include "client/foundation/util/EnumUtil.h"
#include "client/meta/deeplinks/format/DeeplinkOperation.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/tutorial/progress/TutorialStateTracker.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(NavigationGateCheck);

void NavigationGateCheck::EvaluateGatepass(const INamedValueService& namedValues,
                                           const FeatureUnlockDataManager& features,
                                           DeeplinkOperation& operation) const {
    // Tested before the switch, so that turning the gate checks off does not open a closed node.
    if (_isClosed) return operation.AddFailure(DeeplinkFailureReasons::NoNodesToTransition);
    if (namedValues.IsDisabled(NamedThrottles::NavigationGatecheckEnabled)) return;
    const auto nameOf = [](ThrottleStatus status) {
        return status == ThrottleStatus::Enabled ? "Enabled" : "Disabled";
    };
    // For example, ["ShopEnabled", "Enabled"] while that switch is off adds "Throttle:
    // ShopEnabled, Expected: Enabled, Current: Disabled".
    for (const auto& [throttle, expected] : _nvsGatePasses) {
        const ThrottleStatus current = NamedValueUtils::GetThrottleStatus(namedValues.IsEnabled(throttle));
        if (current == expected) continue;
        operation.AddFailure(DeeplinkFailureReasons::NvsGatePassFailure,
                             fmt::format("Throttle: {}, Expected: {}, Current: {}", throttle,
                                         nameOf(expected), nameOf(current)));
    }
    for (const auto& [flag] : _ftueGatePasses)
        if (!TutorialStateTracker::HasCompletedTutorial(flag))
            operation.AddFailure(DeeplinkFailureReasons::FtueUnlockGatePass, "FTUE not completed: " + flag);
    for (const auto& [feature, expected] : _featureUnlockGatePasses) {
        using Larkhill::EnumUtil::ToString;
        // The status must match exactly: a gate that expects any other status refuses a feature
        // that is UnlockedAndEnabled.
        const FeatureUnlockStatus current = features.GetFeatureStatus(feature);
        if (current == expected) continue;
        operation.AddFailure(DeeplinkFailureReasons::FeatureUnlockGatePass,
                             fmt::format("Feature: {}, Expected: {}, Current: {}", ToString(feature),
                                         ToString(expected), ToString(current)));
    }
}

}  // namespace Tallow
