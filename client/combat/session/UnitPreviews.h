#pragma once

#include <cstdint>
#include <optional>

namespace Tallow {

class CombatSceneStateContext;
class CoreSimWrapper;

// Shows which zombies will come: while the camera flies in, one zombie of each kind, except bosses, stands
// beyond the lawn.
class ZombiePreview {
  public:
    explicit ZombiePreview(CoreSimWrapper& coreSim) : _coreSim(coreSim) {}

    void SetupPreview(CombatSceneStateContext& context);  // writes the zombies into the battle's start state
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
