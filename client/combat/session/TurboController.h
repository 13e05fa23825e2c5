#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class CombatSceneState;

// The player's turbo switch. It goes off whenever the battle stops running, and when the boss comes or goes.
class TurboController final : public Larkhill::Object {
  public:
    explicit TurboController(CombatSceneState& combatSceneState) : _scene(combatSceneState) {}

    void RegisterEventListeners();
    void UnregisterEventListener() { _visit.End(); }
    Larkhill::ObjectHandle Visit() const override { return _visit.Of(this); }
    void OnUpdate();  // watches for zombies near the house

    // The player's button. Before the battle runs it takes no press, which would only last until then.
    void SwapTurboActive();
    void SetTurboActive(bool active);

  private:
    void CheckGameState();
    void CheckBoss(int32_t unitId);
    bool AreZombiesInRange() const;

    CombatSceneState& _scene;
    mutable Larkhill::HandleSource _visit;
    bool _isTurboActive = false, _areZombiesInRange = false;
};

}  // namespace Tallow
