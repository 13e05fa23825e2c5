#pragma once

#include "client/combat/presentation/config/PuppetEvent.h"
#include "client/combat/presentation/Names.h"

namespace Tallow {

// Shows a unit's health and rank, over the unit or in the HUD. Percentages go from 0 to 1. A view ignores
// what it cannot show.
class IPuppetUiView {
  public:
    virtual void SetMaxHealthAndArmor(int32_t health, int32_t armor) = 0;
    virtual void SetHealthPercentage(float healthPercentage) = 0;
    virtual void SetArmorPercentage(float) {}
    virtual void ShowPromotion() {}
    virtual void MoveTo(Vector3) {}
    virtual void PermanentlyHideHealthBar() {}
    virtual void SetGrowthTimer([[maybe_unused]] int32_t timerId, [[maybe_unused]] float percent) {}
    virtual void HideGrowthTimer() {}
    virtual void HideAllUi() {}
    virtual void ShowDamageTypeAttack(DamageTypeMatchup) {}
    virtual void SetDamageTypePreviewMode(DamageTypePreviewMode) {}
    virtual void SetSpawnDamageTypePreviewVisible(bool) {}
    virtual void CheatSetHealthBarVisible(bool) {}
    void CheatSetArmorBarVisible(bool isVisible) { CheatSetHealthBarVisible(isVisible); }
    virtual SceneObject* GetSceneNode() const { return nullptr; }

  protected:
    ~IPuppetUiView() = default;
};

}  // namespace Tallow
