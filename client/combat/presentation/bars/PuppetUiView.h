#pragma once

#include "client/combat/presentation/bars/IPuppetUiView.h"
#include "client/combat/presentation/bars/LifeBar.h"
#include "client/ui/animation/AnimLink.h"

namespace Tallow {

struct GenericVisualConfig;

// Shows a dial over a unit, which fills while the unit waits for something, for example to grow.
class GrowthTimer final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_rootObject", &T::_rootObject)("_timerFill", &T::_timerFill);
    }

    void Hide();
    void SetGrowthTimerPercent(float percent);

  private:
    Ref<SceneObject> _rootObject;
    Ref<Engine::UIImage> _timerFill;
};

// The bars, the growth timer and the badges that float over a unit. VisibilityState decides when the bars
// show.
class PuppetUiView final : public Engine::Component, public IPuppetUiView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_healthBar", &T::_healthBar)("_armorBar", &T::_armorBar)("_offset", &T::_offset)("_renderSpace",
                                                                                            &T::_renderSpace);
        f("_promotionIconRoot", &T::_promotionIconRoot)("_damageTypeIcon", &T::_damageTypeIcon);
        f("_growthTimers", &T::_growthTimers)("_defaultGrowthTimer", &T::_defaultGrowthTimer);
        f("_ineffectiveAnimation", &T::_ineffectiveAnimation)("_effectiveAnimation", &T::_effectiveAnimation);
        f("_immuneAnimation", &T::_immuneAnimation);
    }

    void Initialize(const GenericVisualConfig& config, int32_t playerLevel,
                    const std::string& damageTypeAlias);

    void SetMaxHealthAndArmor(int32_t health, int32_t armor) override;
    void SetHealthPercentage(float healthPercentage) override;
    void SetArmorPercentage(float armorPercentage) override;
    void ShowPromotion() override;
    void MoveTo(Vector3 worldPosition) override;
    void PermanentlyHideHealthBar() override { Set(_visibility.IsPermanentlyHidden, true); }
    void SetGrowthTimer(int32_t timerId, float percent) override;
    void HideGrowthTimer() override { _currentGrowthTimer->Hide(); }
    void HideAllUi() override;
    void ShowDamageTypeAttack(DamageTypeMatchup matchup) override;
    void SetDamageTypePreviewMode(DamageTypePreviewMode mode) override;
    void SetSpawnDamageTypePreviewVisible(bool isVisible) override {
        Set(_visibility.HasSpawnDamageTypePreview, isVisible);
    }
    void CheatSetHealthBarVisible(bool isVisible) override {
        Set(_visibility.IsCheatVisibilityOn, isVisible);
    }
    SceneObject* GetSceneNode() const override { return &Object(); }

  private:
    enum class RenderSpace { WorldSpace, ScreenSpace };

    struct GrowthTimerId {
        int32_t Id = -1;
        Ref<Tallow::GrowthTimer> GrowthTimer;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("_id", &T::Id)("_growthTimer", &T::GrowthTimer);
        }
    };

    struct VisibilityState {
        bool IsPermanentlyHidden = false, IsCheatVisibilityOn = false, HasArmor = false,
             HasTakenDamage = false;
        bool HasDamageTypePreview = false, HasTakenImmuneDamage = false, HasSpawnDamageTypePreview = false;

        bool ShouldShowUiElements(bool includeImmuneDamage) const;
    };

    void Set(bool& visibilityFlag, bool value);
    void UpdateHasTakenDamage();

    LifeBar _healthBar, _armorBar;
    Vector3 _offset;  // from the unit to the bars, along the camera's axes
    RenderSpace _renderSpace = RenderSpace::WorldSpace;
    Ref<SceneObject> _promotionIconRoot;
    std::vector<GrowthTimerId> _growthTimers;
    GrowthTimerId _defaultGrowthTimer;
    Ref<Engine::UIImage> _damageTypeIcon;
    Ref<LocalAnimationSequenceController> _ineffectiveAnimation, _effectiveAnimation, _immuneAnimation;

    Ref<GrowthTimer> _currentGrowthTimer;
    VisibilityState _visibility;
    bool _isNormalDamageType = false;
};

}  // namespace Tallow
