#include "client/combat/presentation/sunflower/SunflowerEmotionController.h"

#include <algorithm>
#include <limits>

#include "engine/fields/FieldList.h"

namespace Tallow {

const SunflowerEmotionMapping* SunflowerEmotionMappings::Find(HostMood emotion) const {
    const auto found = std::ranges::find(Mappings, emotion, &SunflowerEmotionMapping::Emotion);
    return found == Mappings.end() ? nullptr : &*found;
}

void SunflowerEmotionMappings::ReadFrom(const Engine::AuthoredValue& authored) {
    Engine::ReadField(Mappings, authored);
    for (const SunflowerEmotionMapping& mapping : Mappings)
        if (std::ranges::count(Mappings, mapping.Priority, &SunflowerEmotionMapping::Priority) > 1)
            authored.Fail("two moods have the priority " + std::to_string(mapping.Priority));
}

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
