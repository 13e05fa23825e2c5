#include "client/combat/presentation/config/SunflowerConfig.h"

#include <algorithm>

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

}  // namespace Tallow
