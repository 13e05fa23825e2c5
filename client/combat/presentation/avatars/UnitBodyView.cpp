#include "client/combat/presentation/avatars/UnitBodyView.h"

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/foundation/injection/Injector.h"

namespace Tallow {

void UnitBodyView::OnCreated() {
    _scaleController.SetObject(Object());
    _colorManager.SetObject(Object());
    _stateChangeController.Initialize(Object());
}

void UnitBodyView::Initialize(const PuppetAvatarContext& context, bool isAlternativePrefab) {
    _config = &context.Config;
    _isAlternativePrefab = isAlternativePrefab;
    _colorManager.SetVisualConfig(context.Config);
    _visualEffects.Initialize(context.Vfx);
    PuppetConfigUtils::PropogateDependenciesToChildren(*this, _visualEffects, context.Audio);
}

void UnitBodyView::MoveTo(Vector3 position) {
    Object().SetPosition(position);
    _visualEffects.UpdatePositions(position);
}

void UnitBodyView::UpdateFromGameTimer(float deltaTime) {
    _colorManager.UpdateFromGameTimer(deltaTime);
    _scaleController.UpdateFromGameTimer(deltaTime);
}

void UnitBodyView::ResetVisuals() {
    _isPromoted = false;
    CurrentGrowthTimerId = DefaultGrowthTimerId;
    ResetModifiers();
}

void UnitBodyView::ResetModifiers() {
    _colorManager.ResetVisuals();
    _statusRingController.ResetVisuals();
    _modifierVfx.clear();
    _attachedVfx.clear();
    _visualEffects.Clear();
}

void UnitBodyView::AddResourceIds(std::set<std::string>& resourceIds) const {
    _projectiles.AddResourceIdsTo(resourceIds);
    _explosions.AddResourceIdsTo(resourceIds);
}

void UnitBodyView::SetAsPromoted() {
    _isPromoted = true;
    AddGenericVisualModifier(VisualModifierType::Promoted);
    TriggerVisualEvent(IdOf(PuppetEvent::Promoted));
}

void UnitBodyView::RaiseUiEvents(AbilityAnimationType type) const {
    for (const UnitPuppetUIEventConfig& event : _uiEvents)
        if (event.AnimationType == type) Larkhill::Service<CombatGuiModel>().SetUIEventKey(event.EventKey);
}

void UnitBodyView::TriggerPromotionVFX() {
    SpawnOnce(_config->PromotionMomentVFXId, _vfxOffsets.PromotionMoment * GetScale());
}

void UnitBodyView::SpawnOnce(const std::string& vfxId, Vector3 offset) {
    if (!vfxId.empty()) _visualEffects.SpawnVfx({vfxId, Object().Position() + offset});
}

void UnitBodyView::AddVisual(VisualModifierType type, bool hideSpawnParts) {
    _colorManager.AddColorModifier(type);
    const std::string vfxId = _config->FindVFXForVisualModifier(type);
    if (vfxId.empty() || _modifierVfx.contains(type)) return;

    const Vector3 offset = _vfxOffsets.GetVfxOffset(type) * GetScale();
    const VfxHandle vfx =
        _visualEffects.SpawnPermanentVfx({vfxId, Object().Position() + offset, 1, hideSpawnParts});
    vfx->AddToVisualOffset(offset);
    _modifierVfx[type] = vfx;
}

void UnitBodyView::RemoveGenericVisualModifier(VisualModifierType type) {
    _colorManager.RemoveConfig(type);
    Destroy(_modifierVfx, type);
}

void UnitBodyView::RemoveModifierVfx() {
    for (const auto& [type, vfx] : std::exchange(_modifierVfx, {}))
        _visualEffects.DestroyPermanentVfx(vfx);
}

void UnitBodyView::AttachPermanentVfx(const std::string& vfxId, VisualModifierType type) {
    RemovePermanentVfx(type);
    _attachedVfx[type] = _visualEffects.SpawnPermanentVfx({vfxId, Object().Position()});
}

void UnitBodyView::Destroy(VfxByType& effects, VisualModifierType type) {
    if (auto entry = effects.extract(type)) _visualEffects.DestroyPermanentVfx(entry.mapped());
}

}  // namespace Tallow
