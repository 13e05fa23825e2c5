#pragma once

#include <cstdint>
#include <optional>

#include "engine/math/Vector3.h"

namespace Tallow {

class CombatSceneStateContext;
class CoreSimWrapper;

// Shows which zombies will come: while the camera flies in, one zombie of each kind, except bosses, stands
// beyond the lawn.
class ZombiePreview {
  public:
    explicit ZombiePreview(CoreSimWrapper& coreSim) : _coreSim(coreSim) {}

    void SetupPreview(CombatSceneStateContext& context);  // writes the zombies into the battle's start state
    // Returns a position where other units do not hide the zombie: the wanted position or, if another unit is
    // too near to it, the position with the most room.
    static Engine::Vector3 FindPlace(const CombatSceneStateContext& context, Engine::Vector3 wanted);
    void RemoveZombies();

  private:
    CoreSimWrapper& _coreSim;
};

// Marks each zombie to show how well a damage type does against it.
class DamageTypePreviewController {
  public:
    explicit DamageTypePreviewController(CombatSceneStateContext& context) : _context(context) {}

    void ShowPreview(int32_t damageTypeId);
    void HidePreviewAfterDelay();
    void HidePreview();
    void Update(float deltaTime);

  private:
    void UpdateUnitPreviewModes();

    CombatSceneStateContext& _context;
    std::optional<float> _hideDelayTimeRemaining;
};

}  // namespace Tallow
