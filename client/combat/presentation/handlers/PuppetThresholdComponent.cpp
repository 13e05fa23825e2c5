#include "client/combat/presentation/handlers/PuppetThresholdComponent.h"

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(HealthThresholdComponent);
AUTHORED(ArmorThesholdComponent);

PuppetEvent PuppetThresholdComponent::GetStateId(float percentage) const {
    for (auto threshold = _thresholds.rbegin(); threshold != _thresholds.rend(); ++threshold)
        if (threshold->ThresholdPercentValue >= percentage) return threshold->StateId;
    return _fullValueState;
}

void PuppetThresholdComponent::SetInitialState(float currentPercent,
                                               const PuppetStateChangeController& controller) {
    _lastPercentage = currentPercent;
    _lastState = GetStateId(currentPercent);
    controller.TriggerVisualEvent(_lastState);
}

void PuppetThresholdComponent::CheckState(float currentPercent, const PuppetStateChangeController& controller,
                                          bool isSelfDamage) {
    const bool hasRisen = currentPercent > std::exchange(_lastPercentage, currentPercent);
    if (hasRisen && !_resetsOnHeal) return;
    const PuppetEvent state = GetStateId(currentPercent);
    if (state != std::exchange(_lastState, state)) controller.TriggerVisualEvent(state, isSelfDamage);
}

void PuppetThresholdComponent::OnDisabled() {
    _lastPercentage = 1;
    _lastState = _fullValueState;
}

}  // namespace Tallow
