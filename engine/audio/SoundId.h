#pragma once

#include <cstdint>
#include <string_view>

namespace Engine::Audio {

constexpr int kSampleRate = 32000;  // samples per second, in all sounds and in the mix

// The id of an event, a group, a switch, a state or a parameter in the sound engine: FNV-1 of its name
// in lower case.
constexpr uint32_t IdOf(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char letter : name)
        hash = hash * 16777619u ^ uint8_t(letter >= 'A' && letter <= 'Z' ? letter - 'A' + 'a' : letter);
    return hash;
}

// The id that the game uses for a sound, unless the sound's recipe has an "id". It is never negative, because
// -1 stands for no sound.
constexpr int32_t EngineIdOf(std::string_view name) { return IdOf(name) & INT32_MAX; }

}  // namespace Engine::Audio
