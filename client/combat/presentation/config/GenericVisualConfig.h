#pragma once

#include <memory>
#include <vector>

#include "client/combat/audio/CombatAudioIds.h"
#include "client/combat/presentation/config/IGenericVisualConfig.h"
#include "client/combat/presentation/config/SunflowerConfig.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "engine/fields/Assets.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"

namespace Engine {
struct Sprite;
struct SpriteAtlas;
}  // namespace Engine

namespace Tallow {

enum class ScreenShakeLevel : int32_t { Small, Medium, Large };

class ScreenShakeConfig {
  public:
    float LengthInSeconds = 0, MaxIntensity = 0;
    Engine::Curve IntensityCurve;  // the curve's time is in seconds, not from 0 to 1

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_lengthInSeconds", &T::LengthInSeconds)("_maxIntensity", &T::MaxIntensity);
        f("_intensityCurve", &T::IntensityCurve);
    }
};

// The hop of a projectile that bounces off a unit.
struct ProjectileDeflectionConfig {
    float BounceDistance = 1, BounceHeight = 1, BounceTime = 1;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_bounceDistance", &T::BounceDistance)("_bounceHeight", &T::BounceHeight);
        f("_bounceTime", &T::BounceTime);
    }
};

// The tuning values for the looks and sounds of a battle.
struct GenericVisualConfig final : public Engine::Asset,
                                   public IGenericVisualConfig,
                                   public IPuppetResourceSource {
  public:
    static constexpr const char* Address = "data.sharedCombat.CombatPresentationConfig";

    GenericVisualConfig() { DamageColorSeconds = 0.1f; }
    template <class T>
    static void Fields(Engine::FieldList<T>& f);

    // How far units stand from the middle of their lane.
    float DefaultPlantZOffset = 0, DefaultZombieZOffset = 0, RandomDefaultZombieOffset = 0,
          BossZombieZOffset = 0;
    std::vector<float> AlternatingPlantZOffsets;
    std::vector<float> LargeZombieZOffsetSlots, MediumZombieZOffsetSlots, SmallZombieZOffsetSlots;

    float TappedTooltipTimeInSeconds = 0, BossObstacleRestrictedAreaHighlightInSeconds = 0;
    Engine::Vector3 DraggedPuppetOffset;
    Engine::Color DenyListHighlightColor;

    int32_t MajorHashMarkInterval = 0, MaxHashMarks = 0, MaxBossHashMarks = 0, VisibleMinorHashMarkLimit = 0;

    int32_t DistanceFromHouseToShowZombieSpawnDamageTypePreviewInCg = 0;
    float TimeToShowZombieSpawnDamageTypePreview = 0, TimeToShowDamageTypePreviewOnSeedPackets = 0;

    float TurboSpeedScalar = 2;
    int32_t TurboMinColumnRange = 2;

    std::string PlantSpawnVFXId, FinishLineCrossedVfxId, ReclaimSunVfxId, ReclaimSunTextPopId;
    float ReclaimSunVfxTimingOffsets = 0;

    std::vector<ScoreBonusType> SortedScoreBreakdownBonuses;
    Tallow::SunflowerConfig SunflowerConfig;
    CombatSoundIds SoundIds;
    CombatMusicIds MusicIds;
    Tallow::ProjectileDeflectionConfig ProjectileDeflectionConfig;

    std::string FindVFXForVisualModifier(VisualModifierType type) const override;
    std::string FindVfxForStatus(VisualStatusType status) const override;
    std::string GetHealVfxForAbilityId(int32_t abilityId) const override;
    const UnitStateColorConfig* FindColorConfigForVisualModifier(VisualModifierType type) const override;

    int32_t GetHashMarkValueForPlayerLevel(int32_t level) const;
    std::string GetScoreBonusLocString(ScoreBonusType type) const;  // empty for a bonus without a name
    const ScreenShakeConfig* GetScreenShakeConfigByLevel(ScreenShakeLevel level) const;
    std::shared_ptr<const Engine::Sprite> GetDamageTypeIcon(std::string_view imageName) const;

    void AddResourceIds(std::set<std::string>& resourceIds) const override;

  private:
    struct PlayerLevelToHashMarkValue {
        int32_t PlayerLevelThreshold = 0, HashMarkValue = 0;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("PlayerLevelThreshold", &T::PlayerLevelThreshold)("HashMarkValue", &T::HashMarkValue);
        }
    };
    struct HealAbilityVfxMapping {
        int32_t AbilityId = 0;
        std::string PrefabId;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("AbilityId", &T::AbilityId)("PrefabId", &T::PrefabId);
        }
    };
    struct ScoreBonusLocString {
        ScoreBonusType BonusType = ScoreBonusTypeInvalid;
        std::string LocString;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("BonusType", &T::BonusType)("LocString", &T::LocString);
        }
    };

    std::shared_ptr<const Engine::SpriteAtlas> _damageTypeAtlas;
    UnitStateColorConfig _chillStateColorConfig, _freezeStateColorConfig, _cheatEnemyImmunityStateColorConfig;
    std::vector<PlayerLevelToHashMarkValue> _playerLevelToHashMarkValues;  // sorted by ascending level
    std::string _freezeVFXId, _stunVFXId, _butterVfxId, _snotVfxId, _promotionPersistentVFXId, _stealthVfxId;
    std::string _speedUpVFXId, _speedUpStatusVFXId, _speedDownVFXId, _speedDownStatusVFXId;
    std::string _damageResistanceUpVFXId, _damageResistanceUpStatusVFXId;
    std::string _damageResistanceDownVFXId, _damageResistanceDownStatusVFXId;
    std::string _damageUpVFXId, _damageDownVFXId, _zombieCrossedFinishLineVfxId;
    std::vector<HealAbilityVfxMapping> _healFromAbilityVfxMappings;
    std::vector<ScoreBonusLocString> _scoreBonusStrings;
    ScreenShakeConfig _smallScreenShake, _mediumScreenShake, _largeScreenShake;
};

}  // namespace Tallow
