#pragma once

#include <cmath>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class CombatSceneState;

// Lets the player speed up the battle with the turbo button. Except in a sandbox, turbo is turned off
// whenever the battle stops running, and when the boss appears or dies.
class TurboController final : public Larkhill::Object {
  public:
    explicit TurboController(CombatSceneState& combatSceneState) : _scene(combatSceneState) {}

    void RegisterEventListeners();
    void UnregisterEventListener() { _activeHandle.End(); }
    Larkhill::ObjectHandle ActiveHandle() const override { return _activeHandle.Of(this); }
    void OnUpdate();  // reports zombies near the house, and may then turn turbo off

    // Handles the turbo button. Does nothing unless the battle is running.
    void SwapTurboActive();
    void SetTurboActive(bool active);

  private:
    void CheckGameState();
    void CheckBoss(int32_t unitId);
    bool AreZombiesInRange() const;

    CombatSceneState& _scene;
    mutable Larkhill::HandleSource _activeHandle;
    bool _isTurboActive = false, _areZombiesInRange = false;
    double _swappedAt = -INFINITY;  // when SwapTurboActive last changed turbo, in real time
};

}  // namespace Tallow
