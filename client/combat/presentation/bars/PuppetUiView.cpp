#include "client/combat/presentation/bars/PuppetUiView.h"

#include "client/combat/presentation/bars/DamageTypeStringKeyLookup.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Camera.h"

namespace Tallow {

AUTHORED(GrowthTimer);
AUTHORED(PuppetUiView);

void GrowthTimer::Hide() { _rootObject->SetActive(false); }

void GrowthTimer::SetGrowthTimerPercent(float percent) {
    _rootObject->SetActive(true);
    _timerFill->SetFillAmount(percent);
}

void PuppetUiView::Initialize(const GenericVisualConfig& config, int32_t playerLevel,
                              const std::string& damageTypeAlias) {
    _visibility = {};
    for (const GrowthTimerId& timer : _growthTimers)
        timer.GrowthTimer->Hide();
    _currentGrowthTimer = _defaultGrowthTimer.GrowthTimer;
    HideAllUi();

    const int32_t hashMarkValue = config.GetHashMarkValueForPlayerLevel(playerLevel);
    for (LifeBar* bar : {&_healthBar, &_armorBar}) {
        bar->SetFillValue(1);
        bar->HideHashMarks();
        bar->Initialize(hashMarkValue, config.MajorHashMarkInterval, config.MaxHashMarks,
                        config.VisibleMinorHashMarkLimit);
    }

    if (!_damageTypeIcon) return;
    _damageTypeIcon->SetSprite(config.GetDamageTypeIcon(
        DamageTypeStringKeyLookup::GetStringKeys(damageTypeAlias).FlatIconImageName));
    // Treat a type without an icon as normal, or else a white square would be shown.
    _isNormalDamageType =
        damageTypeAlias == DamageTypeStringKeyLookup::NoneDamageTypeAlias || !_damageTypeIcon->Sprite();
}

bool PuppetUiView::VisibilityState::ShouldShowUiElements(bool includeImmuneDamage) const {
    if (IsCheatVisibilityOn) return true;
    if (IsPermanentlyHidden) return false;
    return HasDamageTypePreview || HasSpawnDamageTypePreview ||
           (includeImmuneDamage && HasTakenImmuneDamage) || HasTakenDamage;
}

void PuppetUiView::Set(bool& visibilityFlag, bool value) {
    visibilityFlag = value;
    const bool showsBars = _visibility.ShouldShowUiElements(false);
    _healthBar.SetActive(showsBars);
    _armorBar.SetActive(showsBars && _visibility.HasArmor);
    if (_damageTypeIcon)
        _damageTypeIcon->Object().SetActive(_visibility.ShouldShowUiElements(true) && !_isNormalDamageType);
}

void PuppetUiView::UpdateHasTakenDamage() {
    Set(_visibility.HasTakenDamage, !_healthBar.IsFull() || (_visibility.HasArmor && !_armorBar.IsFull()));
}

void PuppetUiView::SetMaxHealthAndArmor(int32_t health, int32_t armor) {
    _visibility.HasArmor = armor > 0;
    _healthBar.AddHashMarks(health);
    _armorBar.AddHashMarks(armor);
}

void PuppetUiView::SetHealthPercentage(float healthPercentage) {
    _healthBar.SetFillValue(healthPercentage);
    UpdateHasTakenDamage();
}

void PuppetUiView::SetArmorPercentage(float armorPercentage) {
    _armorBar.SetFillValue(armorPercentage);
    UpdateHasTakenDamage();
}

void PuppetUiView::SetDamageTypePreviewMode(DamageTypePreviewMode mode) {
    Set(_visibility.HasDamageTypePreview,
        mode == DamageTypePreviewMode::Effective || mode == DamageTypePreviewMode::Ineffective);
}

void PuppetUiView::ShowDamageTypeAttack(DamageTypeMatchup matchup) {
    for (LocalAnimationSequenceController* animation :
         {_ineffectiveAnimation, _effectiveAnimation, _immuneAnimation})
        if (animation) animation->Skip();
    if (matchup == DamageTypeMatchup::Neutral) return;

    LocalAnimationSequenceController* animation = _immuneAnimation;
    if (matchup == DamageTypeMatchup::Immune) {
        Set(_visibility.HasTakenImmuneDamage, true);
    } else {
        const bool isEffective = matchup == DamageTypeMatchup::Effective;
        _healthBar.FlashFill(isEffective);
        _armorBar.FlashFill(isEffective);
        animation = isEffective ? _effectiveAnimation : _ineffectiveAnimation;
    }
    if (animation) animation->BeginContext();
}

void PuppetUiView::ShowPromotion() {
    _promotionIconRoot->SetActive(true);
    HideGrowthTimer();
}

void PuppetUiView::SetGrowthTimer(int32_t timerId, float percent) {
    const auto listed = std::ranges::find(_growthTimers, timerId, &GrowthTimerId::Id);
    GrowthTimer* timer = (listed == _growthTimers.end() ? _defaultGrowthTimer : *listed).GrowthTimer;
    if (timer != _currentGrowthTimer) HideGrowthTimer();
    _currentGrowthTimer = timer;
    timer->SetGrowthTimerPercent(percent);
}

void PuppetUiView::HideAllUi() {
    _healthBar.SetActive(false);
    _armorBar.SetActive(false);
    HideGrowthTimer();
    _promotionIconRoot->SetActive(false);
    if (_damageTypeIcon) _damageTypeIcon->Object().SetActive(false);
}

void PuppetUiView::MoveTo(Vector3 worldPosition) {
    const Engine::Camera* camera = Engine::Camera::Main();
    if (!camera)
        Object().SetPosition(worldPosition);
    else if (_renderSpace == RenderSpace::ScreenSpace)
        Object().SetPosition(camera->WorldToScreen(worldPosition) + _offset);
    else
        Object().SetPosition(worldPosition + camera->Object().Rotation() * _offset);
}

}  // namespace Tallow
