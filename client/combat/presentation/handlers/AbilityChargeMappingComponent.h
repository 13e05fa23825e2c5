#pragma once

#include "client/combat/presentation/handlers/PuppetStateChangeController.h"
#include "engine/core/Component.h"

namespace Tallow {

// Turns the number of an ability's charges into events, so that a unit can show how many it has left.
class AbilityChargeMappingComponent final : public Engine::Component {
  public:
    static constexpr int32_t AllAbilitiesId = -1;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_abilityId", &T::_abilityId)("_stateMappings", &T::_stateMappings);
    }

    void HandleChargesChanged(int32_t abilityId, int32_t charges,
                              const PuppetStateChangeController& controller) const;

  private:
    struct StateMapping {
        int32_t ChargesRemaining = 0, StateId = 0;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("_chargesRemaining", &T::ChargesRemaining)("_stateId", &T::StateId);
        }
    };

    int32_t _abilityId = AllAbilitiesId;
    std::vector<StateMapping> _stateMappings;
};

}  // namespace Tallow
