#pragma once

#include <map>

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/effects/PuppetVisualEffects.h"
#include "client/combat/presentation/handlers/PuppetStateChangeController.h"
#include "client/combat/presentation/looks/PuppetStatusRingController.h"
#include "client/combat/presentation/looks/UnitColorManager.h"
#include "client/combat/presentation/looks/VfxConfigs.h"
#include "client/combat/presentation/motion/PuppetTweeners.h"
#include "client/content/gameassets/AssetNames.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"

namespace Tallow {

// Base class of the two kinds of unit bodies: models that clips animate, and single sprites. Handles a unit's
// size, facing, colours and attached effects, and knows the prefabs of its projectiles.
class UnitBodyView : public IUnitPuppetAvatarView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_projectiles", &T::_projectiles)("_explosions", &T::_explosions)("_hideHealthBar",
                                                                            &T::_hideHealthBar);
        f("_vfxOffsets", &T::_vfxOffsets)("_impactVfxOffset", &T::_impactVfxOffset);
        f("_targetPatternViewConfigs", &T::_targetPatternViewConfigs)("_uiEvents", &T::_uiEvents);
    }

    void OnCreated() override;
    void Initialize(const PuppetAvatarContext& context, bool isAlternativePrefab) override;
    bool IsAlternativePrefab() const override { return _isAlternativePrefab; }
    void MoveTo(Vector3 position) override;
    void UpdateFromGameTimer(float deltaTime) override;
    void ResetVisuals() override;
    void CleanupVfx() override { _visualEffects.Clear(); }
    void AddResourceIds(std::set<std::string>& resourceIds) const override;

    std::string GetProjectilePrefab(const std::vector<std::string>& tags) const override {
        return _projectiles.GetAssetId(tags);
    }
    std::string GetExplosionPrefab(std::string_view tag) const override {
        return _explosions.GetAssetId(tag);
    }
    TargetPatternViewConfig GetTargetPatternViewConfig(AbilityAnimationType type) const override {
        return _targetPatternViewConfigs.GetConfig(type);
    }
    TargetPatternViewConfig GetTargetPatternViewConfigForDrag() const override {
        return _targetPatternViewConfigs.GetConfigForDrag();
    }
    Vector3 GetImpactVfxOffset() const override { return _impactVfxOffset; }
    bool IsHealthBarHidden() const override { return _hideHealthBar; }

    void SetOrientation(DirectionType direction) override { _direction = direction; }
    DirectionType GetOrientation() const override { return _direction; }
    void SetScale(float scale) override { _scaleController.SetScale(scale); }
    void SetScaleImmediate(float scale) override { _scaleController.SetScaleImmediate(scale); }
    float GetScale() const override { return _scaleController.GetScale(); }
    void SetAsPromoted() override;
    bool IsPromoted() const override { return _isPromoted; }

    void AddGenericVisualModifier(VisualModifierType type) override { AddVisual(type, false); }
    void InitializeGenericVisualModifier(VisualModifierType type) override { AddVisual(type, true); }
    void RemoveGenericVisualModifier(VisualModifierType type) override;
    void AddStatusVisualModifier(VisualStatusType type) override {
        _statusRingController.AddStatus(type, *_config, Object().Position());
    }
    void RemoveStatusVisualModifier(VisualStatusType type) override {
        _statusRingController.RemoveStatus(type);
    }
    void SpawnNonPermanentVfx(VisualModifierType type) override {
        SpawnOnce(_config->FindVFXForVisualModifier(type));
    }
    void SpawnNonPermanentVfx(const std::string& vfxId) override { SpawnOnce(vfxId); }
    void AttachPermanentVfx(const std::string& vfxId, VisualModifierType type) override;
    void RemovePermanentVfx(VisualModifierType type) override { Destroy(_attachedVfx, type); }

  protected:
    void SpawnOnce(const std::string& vfxId, Vector3 offset = {});  // does nothing for an empty id
    void TriggerPromotionVFX();
    void RemoveModifierVfx();
    void ResetModifiers();
    void RaiseUiEvents(AbilityAnimationType type) const;

    const IGenericVisualConfig* _config = &IGenericVisualConfig::Null();
    PuppetScaleController _scaleController;
    PuppetStateChangeController _stateChangeController;
    UnitColorManager _colorManager;

  private:
    struct UnitPuppetUIEventConfig {
        AbilityAnimationType AnimationType = DEFAULT_ABILITY;
        std::string EventKey;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("_animationType", &T::AnimationType)("_eventKey", &T::EventKey);
        }
    };
    using VfxByType = std::map<VisualModifierType, VfxHandle>;

    void AddVisual(VisualModifierType type, bool hideSpawnParts);
    void Destroy(VfxByType& effects, VisualModifierType type);

    TaggedAssetMappings _projectiles, _explosions;
    bool _hideHealthBar = false;
    VfxOffsetConfig _vfxOffsets;
    Vector3 _impactVfxOffset;
    TargetPatternViewMappings _targetPatternViewConfigs;
    std::vector<UnitPuppetUIEventConfig> _uiEvents;

    PuppetVisualEffects _visualEffects;
    PuppetStatusRingController _statusRingController{_visualEffects};
    VfxByType _modifierVfx, _attachedVfx;
    DirectionType _direction = DIRECTION_TYPE_NONE;
    bool _isAlternativePrefab = false, _isPromoted = false;
};

}  // namespace Tallow
