#pragma once

#include "client/combat/session/CombatSceneState.h"

namespace Tallow {

// Base class of the phases of a battle, which are the states below CombatSceneState.
class CombatPhase : public AbstractState {
  public:
    CombatPhase(CombatSceneState& scene, std::string_view name)
        : _scene(scene), _context(scene.Context()), _combatModel(_context.CombatModel), _name(name) {}

    std::string_view Name() const final { return _name; }

  protected:
    CombatSceneState& _scene;
    CombatSceneStateContext& _context;
    CombatGuiModel& _combatModel;

  private:
    std::string_view _name;
};

}  // namespace Tallow
