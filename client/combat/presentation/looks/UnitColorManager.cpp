#include "client/combat/presentation/looks/UnitColorManager.h"

#include <algorithm>

#include "client/combat/presentation/looks/UnitColorizer.h"
#include "client/foundation/util/SceneObjectUtils.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

void UnitColorManager::SetObject(SceneObject& unit) {
    _unitColorizer = &Bluefinch::Utils::SceneObjectUtils::GetOrAddComponent<UnitColorizer>(unit);
}

void UnitColorManager::AddColorModifier(VisualModifierType type) {
    const UnitStateColorConfig* config = _visualConfig->FindColorConfigForVisualModifier(type);
    if (!config || std::ranges::count(_modifiers, type, &Modifier::Type) > 0) return;
    _modifiers.push_back({type, config});
    UpdateColor();
}

void UnitColorManager::RemoveConfig(VisualModifierType type) {
    if (std::erase_if(_modifiers, [&](const Modifier& modifier) { return modifier.Type == type; }) > 0)
        UpdateColor();
}

void UnitColorManager::SetDamageTypePreviewMode(DamageTypePreviewMode mode) {
    _damageTypePreviewMode = mode;
    UpdateColor();
}

void UnitColorManager::TriggerDamageBlink(DamageTypeMatchup matchup) {
    _isBlinking = true;
    _blinkMatchup = matchup;
    _damageBlinkTimer = _visualConfig->DamageColorSeconds;
    UpdateColor();
}

void UnitColorManager::UpdateFromGameTimer(float deltaTime) {
    if (!_isBlinking) return;
    if (_damageBlinkTimer <= 0) {
        _isBlinking = false;
        UpdateColor();
    }
    _damageBlinkTimer -= deltaTime;
}

void UnitColorManager::ResetVisuals() {
    _modifiers.clear();
    _isBlinking = false;
    _damageTypePreviewMode = DamageTypePreviewMode::None;
    _unitColorizer->SetDefaultColor();
}

const UnitStateColorConfig& UnitColorManager::GetCurrentConfig() const {
    if (_damageTypePreviewMode == DamageTypePreviewMode::Effective)
        return _visualConfig->EffectiveDamagePreviewColorConfig;
    if (_damageTypePreviewMode == DamageTypePreviewMode::Ineffective)
        return _visualConfig->IneffectiveDamagePreviewColorConfig;
    if (_modifiers.empty()) return _visualConfig->DefaultColorConfig;
    return *std::ranges::max_element(_modifiers, {}, [](const Modifier& modifier) {
                return modifier.Config->Priority;
            })->Config;
}

void UnitColorManager::UpdateColor() {
    const UnitStateColorConfig& config = GetCurrentConfig();
    _unitColorizer->SetColor(_isBlinking ? config.GetDamageBlinkColor(_blinkMatchup) : config.GetBaseColor());
}

}  // namespace Tallow
