#pragma once

#include <cstdint>
#include <span>

#include "engine/fields/Assets.h"

namespace Engine::Audio {

// The samples of a bank, or streamed music as an Ogg Vorbis file. Derived classes own the memory.
struct Media : Asset {
    std::span<const char> bytes;

    static std::shared_ptr<Media> Of(std::string_view bytes);  // copies the bytes
};

struct Clip {
    // The clip is played if a switch or state of the event has this value. 0: it is played if no other clip
    // fits.
    uint32_t when = 0;
    bool loops = false;
    std::span<const int16_t> frames;  // samples at kSampleRate; empty if `media` is a stream
    std::shared_ptr<const Media> media;
};

// What happens when an event is posted: it ends some sounds, and plays one of its clips.
struct SoundEvent {
    uint32_t id = 0;
    bool isMusic = false;
    // The switches and states that choose the clip. The first of them whose value has a clip decides.
    std::vector<uint32_t> groups;
    std::vector<Clip> clips;
    std::vector<uint32_t> stops;
    bool stopsMusic = false;
    float fade = 0;  // how many seconds the stopped sounds take to fade out
};

// A sound bank: events, and the sounds that they play. An event can be posted while its bank is loaded; its
// sounds end when the bank is unloaded. Files that end in ".bank" come from tools/pack-assets. They have one
// line of JSON that lists the events, and then the samples.
struct Bank final : Asset {
    std::vector<SoundEvent> events;

    // Reads a bank from the bytes of its file. If they are damaged, that is logged, and the bank has no
    // events.
    static std::shared_ptr<Bank> Load(std::string_view bytes);
    // Finds an event in any loaded bank. The returned pointer keeps that bank loaded.
    static std::shared_ptr<const SoundEvent> FindEvent(uint32_t id);
};

}  // namespace Engine::Audio
