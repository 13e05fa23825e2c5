#pragma once

#include <map>
#include <optional>
#include <vector>

#include "client/combat/animation/HostMood.h"
#include "client/combat/presentation/Names.h"
#include "client/combat/presentation/sunflower/UnitAnimationType.h"

namespace Engine {
class AuthoredValue;
}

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

// The current moods of the host, who stands beside the HUD's sun counter. Only the most urgent mood is shown.
class SunflowerEmotionController {
  public:
    // Adds a mood for `duration` seconds. If the mood is queued already, the longer duration counts.
    void QueueEmotion(const SunflowerEmotionMapping& mapping, float duration);
    void QueuePermanentEmotion(const SunflowerEmotionMapping& mapping);
    void RemoveEmotion(HostMood emotion);
    void UpdateFromGameTimer(float deltaTime);
    HostMood DetermineCurrentEmotionAndRemoveComplete();

  private:
    struct RuntimeSunflowerEmotion {
        HostMood Emotion;
        float RemainingDuration;  // infinite for a permanent mood
    };

    std::map<int32_t, RuntimeSunflowerEmotion> _prioritizedEmotions;
};

}  // namespace Tallow
