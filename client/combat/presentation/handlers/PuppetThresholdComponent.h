#pragma once

#include "client/combat/presentation/handlers/PuppetStateChangeController.h"
#include "engine/core/Component.h"

namespace Tallow {

// Raises an event when a unit's health or armor falls below a threshold, so that a cap comes off or a wall
// cracks.
class PuppetThresholdComponent : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_resetsOnHeal", &T::_resetsOnHeal)("_thresholds", &T::_thresholds);
    }

    void SetInitialState(float currentPercent, const PuppetStateChangeController& controller);
    void CheckState(float currentPercent, const PuppetStateChangeController& controller,
                    bool isSelfDamage = false);

    void OnDisabled() override;

  protected:
    explicit PuppetThresholdComponent(PuppetEvent fullValueState)
        : _fullValueState(fullValueState), _lastState(fullValueState) {}

  private:
    struct ThresholdStateChangeConfig {
        float ThresholdPercentValue = 0;
        PuppetEvent StateId = PuppetEvent::ResetVisuals;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("_thresholdPercentValue", &T::ThresholdPercentValue)("_stateId", &T::StateId);
        }
    };

    PuppetEvent GetStateId(float percentage) const;

    bool _resetsOnHeal = false;
    std::vector<ThresholdStateChangeConfig> _thresholds;  // sorted from the highest to the lowest

    const PuppetEvent _fullValueState;
    PuppetEvent _lastState;
    float _lastPercentage = 1;
};

class HealthThresholdComponent final : public PuppetThresholdComponent {
  public:
    HealthThresholdComponent() : PuppetThresholdComponent(PuppetEvent::ResetHealth) {}
};

class ArmorThesholdComponent final : public PuppetThresholdComponent {
  public:
    ArmorThesholdComponent() : PuppetThresholdComponent(PuppetEvent::ResetArmor) {}
};

}  // namespace Tallow
