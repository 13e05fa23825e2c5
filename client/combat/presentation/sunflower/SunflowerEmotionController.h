#pragma once

#include <map>

#include "client/combat/presentation/config/SunflowerConfig.h"

namespace Tallow {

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
