#include "client/combat/presentation/sunflower/SunflowerEmotionController.h"

#include <algorithm>
#include <limits>

namespace Tallow {

void SunflowerEmotionController::QueueEmotion(const SunflowerEmotionMapping& mapping, float duration) {
    auto& queued =
        _prioritizedEmotions.try_emplace(mapping.Priority, RuntimeSunflowerEmotion{mapping.Emotion, duration})
            .first->second;
    queued.RemainingDuration = std::max(queued.RemainingDuration, duration);
}

void SunflowerEmotionController::QueuePermanentEmotion(const SunflowerEmotionMapping& mapping) {
    QueueEmotion(mapping, std::numeric_limits<float>::infinity());
}

void SunflowerEmotionController::RemoveEmotion(HostMood emotion) {
    std::erase_if(_prioritizedEmotions,
                  [emotion](const auto& entry) { return entry.second.Emotion == emotion; });
}

void SunflowerEmotionController::UpdateFromGameTimer(float deltaTime) {
    for (auto& [priority, queued] : _prioritizedEmotions)
        queued.RemainingDuration -= deltaTime;
}

HostMood SunflowerEmotionController::DetermineCurrentEmotionAndRemoveComplete() {
    std::erase_if(_prioritizedEmotions,
                  [](const auto& entry) { return entry.second.RemainingDuration <= 0; });
    return _prioritizedEmotions.empty() ? HostMood::Default : _prioritizedEmotions.begin()->second.Emotion;
}

}  // namespace Tallow
