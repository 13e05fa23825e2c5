#include "client/combat/presentation/config/GenericVisualConfig.h"

#include "client/foundation/log/TallowLog.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Sprite.h"

namespace Tallow {

template <class T>
void GenericVisualConfig::Fields(Engine::FieldList<T>& f) {
    f("_damageTypeAtlas", &T::_damageTypeAtlas);

    f("_multiCellPlantZOffset", &T::DefaultPlantZOffset)("_alternatingPlantZOffsets",
                                                         &T::AlternatingPlantZOffsets);
    f("_defaultZombieZOffset", &T::DefaultZombieZOffset)("_randomDefaultZombieOffset",
                                                         &T::RandomDefaultZombieOffset);
    f("_bossZombieZOffset", &T::BossZombieZOffset)("_largeZombieZOffsetSlots", &T::LargeZombieZOffsetSlots);
    f("_mediumZombieZOffsetSlots", &T::MediumZombieZOffsetSlots);
    f("_smallZombieZOffsetSlots", &T::SmallZombieZOffsetSlots);

    f("_damageColorSeconds", &T::DamageColorSeconds)("_defaultStateColorConfig", &T::DefaultColorConfig);
    f("_chillStateColorConfig", &T::_chillStateColorConfig)("_freezeStateColorConfig",
                                                            &T::_freezeStateColorConfig);
    f("_effectiveDamagePreviewStateColorConfig", &T::EffectiveDamagePreviewColorConfig);
    f("_ineffectiveDamagePreviewStateColorConfig", &T::IneffectiveDamagePreviewColorConfig);
    f("_cheatEnemyImmunityStateColorConfig", &T::_cheatEnemyImmunityStateColorConfig);

    f("_tappedTooltipTimeInSeconds", &T::TappedTooltipTimeInSeconds);
    f("_bossObstacleRestrictedAreaHighlightInSeconds", &T::BossObstacleRestrictedAreaHighlightInSeconds);
    f("_draggedPuppetOffset", &T::DraggedPuppetOffset)("_denyListHighlightColor", &T::DenyListHighlightColor);

    f("_playerLevelToHashMarkValues", &T::_playerLevelToHashMarkValues);
    f("_majorHashMarkInterval", &T::MajorHashMarkInterval)("_maxHashMarks", &T::MaxHashMarks);
    f("_maxBossHashMarks", &T::MaxBossHashMarks)("_visibleMinorHashMarkLimit", &T::VisibleMinorHashMarkLimit);

    f("_distanceFromHouseToShowZombieSpawnDamageTypePreviewInCg",
      &T::DistanceFromHouseToShowZombieSpawnDamageTypePreviewInCg);
    f("_timeToShowZombieSpawnDamageTypePreview", &T::TimeToShowZombieSpawnDamageTypePreview);
    f("_timeToShowDamageTypePreviewOnSeedPackets", &T::TimeToShowDamageTypePreviewOnSeedPackets);
    f("_turboSpeedScalar", &T::TurboSpeedScalar)("_turboMinColumnRange", &T::TurboMinColumnRange);

    f("_freezeVFXId", &T::_freezeVFXId)("_stunVFXId", &T::_stunVFXId)("_butterVfxId", &T::_butterVfxId);
    f("_snotVfxId", &T::_snotVfxId)("_stealthVfxId", &T::_stealthVfxId);
    f("_promotionMomentVFXId", &T::PromotionMomentVFXId)("_promotionPersistentVFXId",
                                                         &T::_promotionPersistentVFXId);
    f("_plantFoodMomentVFXId", &T::PlantFoodMomentVFXId)("_plantSpawnVfxId", &T::PlantSpawnVFXId);
    f("_speedUpVFXId", &T::_speedUpVFXId)("_speedUpStatusVFXId", &T::_speedUpStatusVFXId);
    f("_speedDownVFXId", &T::_speedDownVFXId)("_speedDownStatusVFXId", &T::_speedDownStatusVFXId);
    f("_damageResistanceUpVFXId", &T::_damageResistanceUpVFXId);
    f("_damageResistanceUpStatusVFXId", &T::_damageResistanceUpStatusVFXId);
    f("_damageResistanceDownVFXId", &T::_damageResistanceDownVFXId);
    f("_damageResistanceDownStatusVFXId", &T::_damageResistanceDownStatusVFXId);
    f("_damageUpVFXId", &T::_damageUpVFXId)("_damageDownVFXId", &T::_damageDownVFXId);
    f("_healVfxId", &T::HealVfxId)("_healFromAbilityVfxMappings", &T::_healFromAbilityVfxMappings);
    f("_armorAddedVfxId", &T::ArmorAddedVfxId)("_finishLineCrossedVfxId", &T::FinishLineCrossedVfxId);
    f("_zombieCrossedFinishLineVfxId", &T::_zombieCrossedFinishLineVfxId);
    f("_relcaimSunVfxId", &T::ReclaimSunVfxId)("_relcaimSunTextPopId", &T::ReclaimSunTextPopId);
    f("_reclaimSunVfxTimingOffsets", &T::ReclaimSunVfxTimingOffsets);

    f("_scoreBonusStrings", &T::_scoreBonusStrings)("_sortedScoreBreakdownBonuses",
                                                    &T::SortedScoreBreakdownBonuses);
    f("_soundIds", &T::SoundIds)("_musicIds", &T::MusicIds);
    f("_sunflowerConfig", &T::SunflowerConfig);
    f("_smallScreenShake", &T::_smallScreenShake)("_mediumScreenShake", &T::_mediumScreenShake);
    f("_largeScreenShake", &T::_largeScreenShake)("_projectileDeflectionConfig",
                                                  &T::ProjectileDeflectionConfig);
}

AUTHORED(GenericVisualConfig);

const IGenericVisualConfig& IGenericVisualConfig::Null() {
    static const IGenericVisualConfig instance;
    return instance;
}

std::string GenericVisualConfig::FindVFXForVisualModifier(VisualModifierType type) const {
    using enum VisualModifierType;
    using Self = GenericVisualConfig;
    static constexpr std::pair<VisualModifierType, std::string Self::*> kEffects[] = {
        {Freeze, &Self::_freezeVFXId},
        {Stun, &Self::_stunVFXId},
        {Butter, &Self::_butterVfxId},
        {Promoted, &Self::_promotionPersistentVFXId},
        {SpeedUp, &Self::_speedUpVFXId},
        {SpeedDown, &Self::_speedDownVFXId},
        {DamageUp, &Self::_damageUpVFXId},
        {DamageDown, &Self::_damageDownVFXId},
        {CrossedFinishLine, &Self::_zombieCrossedFinishLineVfxId},
        {Snot, &Self::_snotVfxId},
        {DamageResistanceUp, &Self::_damageResistanceUpVFXId},
        {DamageResistanceDown, &Self::_damageResistanceDownVFXId},
        {Stealth, &Self::_stealthVfxId},
    };
    for (const auto& [modifier, effect] : kEffects)
        if (modifier == type) return this->*effect;
    return {};
}

std::string GenericVisualConfig::FindVfxForStatus(VisualStatusType status) const {
    switch (status) {
        case VisualStatusType::SpeedUp:
            return _speedUpStatusVFXId;
        case VisualStatusType::SpeedDown:
            return _speedDownStatusVFXId;
        case VisualStatusType::DamageResistanceUp:
            return _damageResistanceUpStatusVFXId;
        case VisualStatusType::DamageResistanceDown:
            return _damageResistanceDownStatusVFXId;
        default:
            return {};
    }
}

const UnitStateColorConfig* GenericVisualConfig::FindColorConfigForVisualModifier(
    VisualModifierType type) const {
    if (type == VisualModifierType::Chill) return &_chillStateColorConfig;
    if (type == VisualModifierType::Freeze) return &_freezeStateColorConfig;
    if (type == VisualModifierType::EnemyImmunity) return &_cheatEnemyImmunityStateColorConfig;
    return &DefaultColorConfig;
}

std::string GenericVisualConfig::GetHealVfxForAbilityId(int32_t abilityId) const {
    const auto found =
        std::ranges::find(_healFromAbilityVfxMappings, abilityId, &HealAbilityVfxMapping::AbilityId);
    return found == _healFromAbilityVfxMappings.end() ? "" : found->PrefabId;
}

std::string GenericVisualConfig::GetScoreBonusLocString(ScoreBonusType type) const {
    const auto found = std::ranges::find(_scoreBonusStrings, type, &ScoreBonusLocString::BonusType);
    return found == _scoreBonusStrings.end() ? "" : found->LocString;
}

int32_t GenericVisualConfig::GetHashMarkValueForPlayerLevel(int32_t level) const {
    const auto& entries = _playerLevelToHashMarkValues;
    if (entries.empty()) {
        TallowLog::Error(LogCategory::Ui, "No hash mark values defined, defaulting to 300");
        return 300;
    }
    size_t next = 1;
    while (next < entries.size() && entries[next].PlayerLevelThreshold <= level)
        ++next;
    return entries[next - 1].HashMarkValue;
}

const ScreenShakeConfig* GenericVisualConfig::GetScreenShakeConfigByLevel(ScreenShakeLevel level) const {
    if (level == ScreenShakeLevel::Small) return &_smallScreenShake;
    if (level == ScreenShakeLevel::Medium) return &_mediumScreenShake;
    return level == ScreenShakeLevel::Large ? &_largeScreenShake : nullptr;
}

std::shared_ptr<const Engine::Sprite> GenericVisualConfig::GetDamageTypeIcon(
    std::string_view imageName) const {
    return _damageTypeAtlas ? _damageTypeAtlas->Find(imageName) : nullptr;
}

void GenericVisualConfig::AddResourceIds(std::set<std::string>& resourceIds) const {
    resourceIds.insert({_freezeVFXId,
                        _stunVFXId,
                        PromotionMomentVFXId,
                        _promotionPersistentVFXId,
                        PlantFoodMomentVFXId,
                        _speedUpVFXId,
                        _speedUpStatusVFXId,
                        _speedDownVFXId,
                        _speedDownStatusVFXId,
                        _damageResistanceUpVFXId,
                        _damageResistanceUpStatusVFXId,
                        _damageResistanceDownVFXId,
                        _damageResistanceDownStatusVFXId,
                        _damageUpVFXId,
                        _damageDownVFXId,
                        PlantSpawnVFXId,
                        HealVfxId,
                        ArmorAddedVfxId,
                        _butterVfxId,
                        _zombieCrossedFinishLineVfxId,
                        FinishLineCrossedVfxId,
                        _snotVfxId,
                        ReclaimSunVfxId,
                        ReclaimSunTextPopId,
                        _stealthVfxId});
    for (const HealAbilityVfxMapping& mapping : _healFromAbilityVfxMappings)
        resourceIds.insert(mapping.PrefabId);
    SoundIds.AddResourceIdsTo(resourceIds);
    resourceIds.erase("");
}

}  // namespace Tallow
