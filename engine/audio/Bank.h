#pragma once

#include <cstdint>
#include <span>

#include "engine/fields/Assets.h"

namespace Engine::Audio {

// The samples of a bank, or streamed music as an Ogg Vorbis file. Derived kinds own the memory.
struct Media : Asset {
    std::span<const char> bytes;

    static std::shared_ptr<Media> Of(std::string_view bytes);  // a copy of them
};

struct Clip {
    uint32_t when = 0;  // the switch or state that it is for; 0 if the event's others don't fit
    bool loops = false;
    std::span<const int16_t> frames;  // 16 bits at kSampleRate; none if all of `media` is a stream
    std::shared_ptr<const Media> media;
};

// What happens when an event is posted: it ends some sounds, and plays one of its clips.
struct SoundEvent {
    uint32_t id = 0;
    bool isMusic = false;
    uint32_t group = 0;  // of the switches or states that choose the clip
    std::vector<Clip> clips;
    std::vector<uint32_t> stops;
    bool stopsMusic = false;
    float fade = 0;  // in seconds, of what it ends
};

// Events with their sounds. They can be posted for as long as the bank is loaded, and end when it goes. A
// file ending in ".bank" is one line of JSON that lists the events, and then their samples
// (tools/pack-assets).
struct Bank final : Asset {
    std::vector<SoundEvent> events;

    // A damaged one is logged, and has no events.
    static std::shared_ptr<Bank> Load(std::string_view bytes);
    // From any bank that is loaded. The pointer keeps that bank.
    static std::shared_ptr<const SoundEvent> FindEvent(uint32_t id);
};

}  // namespace Engine::Audio
