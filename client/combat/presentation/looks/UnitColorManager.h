#pragma once

#include <vector>

#include "client/combat/presentation/config/IGenericVisualConfig.h"
#include "client/combat/presentation/Names.h"

namespace Tallow {

class UnitColorizer;

// Gives a unit the colour of its state with the highest priority, and lets it blink after a hit. While the
// chosen plant is strong or weak against the unit, the colour shows that instead.
class UnitColorManager {
  public:
    void SetObject(SceneObject& unit);
    void SetVisualConfig(const IGenericVisualConfig& visualConfig) { _visualConfig = &visualConfig; }

    void AddColorModifier(VisualModifierType type);
    void RemoveConfig(VisualModifierType type);
    void SetDamageTypePreviewMode(DamageTypePreviewMode mode);
    void TriggerDamageBlink(DamageTypeMatchup matchup);
    void UpdateFromGameTimer(float deltaTime);
    void ResetVisuals();

    Engine::Color DetermineCurrentPermanentColor() const { return GetCurrentConfig().GetBaseColor(); }

  private:
    struct Modifier {
        VisualModifierType Type;
        const UnitStateColorConfig* Config;
    };

    const UnitStateColorConfig& GetCurrentConfig() const;
    void UpdateColor();

    UnitColorizer* _unitColorizer = nullptr;
    const IGenericVisualConfig* _visualConfig = &IGenericVisualConfig::Null();
    std::vector<Modifier> _modifiers;
    DamageTypePreviewMode _damageTypePreviewMode = DamageTypePreviewMode::None;
    DamageTypeMatchup _blinkMatchup = DamageTypeMatchup::Neutral;
    bool _isBlinking = false;
    float _damageBlinkTimer = 0;
};

}  // namespace Tallow
