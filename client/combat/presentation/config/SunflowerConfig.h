#pragma once

#include <vector>

#include "client/combat/animation/HostMood.h"
#include "client/combat/animation/UnitAnimationType.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

struct SunflowerEmotionMapping {
    HostMood Emotion = HostMood::Default;
    UnitAnimationType Animation = UnitAnimationType::None;
    int32_t Priority = 0;  // the mood with the smallest value is shown

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_emotion", &T::Emotion)("_animation", &T::Animation)("_priority", &T::Priority);
    }
};

// The moods that Mabel can show. An asset can have this struct as a field. If two moods have the same
// priority, the asset can't be loaded.
struct SunflowerEmotionMappings {
    std::vector<SunflowerEmotionMapping> Mappings;

    const SunflowerEmotionMapping* Find(HostMood emotion) const;
    void ReadFrom(const Engine::AuthoredValue& authored);
};

struct SunflowerEventConfig {
    bool Enabled = false, IsPermanent = false;
    HostMood Emotion = HostMood::Default;
    float Duration = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_enabled", &T::Enabled)("_emotion", &T::Emotion);
        f("_isPermanent", &T::IsPermanent)("_duration", &T::Duration);
    }
};

// The moods of the host, who stands beside the HUD's sun counter, and the events that cause these moods.
struct SunflowerConfig {
    HostMood DefaultEmotion = HostMood::Default;
    SunflowerEmotionMappings SunflowerEmotions;
    SunflowerEventConfig WinStage, LoseStage, ZombieNearHouse, PlantFoodUsed, LegendaryPlantPlayed;
    SunflowerEventConfig SunGenerationEnding, PlantFoodUsedOnSun, PromotionUsedOnSun;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_defaultEmotion", &T::DefaultEmotion)("_sunflowerEmotions", &T::SunflowerEmotions);
        f("_winStage", &T::WinStage)("_loseStage", &T::LoseStage)("_zombieNearHouse", &T::ZombieNearHouse);
        f("_plantFoodUsed", &T::PlantFoodUsed)("_legendaryPlantPlayed", &T::LegendaryPlantPlayed);
        f("_sunGenerationEnding", &T::SunGenerationEnding)("_plantFoodUsedOnSun", &T::PlantFoodUsedOnSun);
        f("_promotionUsedOnSun", &T::PromotionUsedOnSun);
    }
};

}  // namespace Tallow
