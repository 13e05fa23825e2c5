#pragma once

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/effects/PuppetVisualEffects.h"

namespace Tallow {

// The body of a boss's obstacle, which is on the board from the start of the battle. It stands still, and can
// show the cells on which nothing may be planted.
class BossObstacleAvatarView final : public IUnitPuppetAvatarView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_restrictedAreaHighlight", &T::_restrictedAreaHighlight);
    }

    void ShowRestrictedAreaHighlight(bool isVisible);

    void Initialize(const PuppetAvatarContext& context, bool isAlternativePrefab) override;
    void MoveTo(Vector3 position) override;
    void CleanupVfx() override { _visualEffects.Clear(); }
    void ResetVisuals() override { CleanupVfx(); }
    void OnReturnToPool() override { CleanupVfx(); }

  private:
    Ref<SceneObject> _restrictedAreaHighlight;
    PuppetVisualEffects _visualEffects;
};

}  // namespace Tallow
