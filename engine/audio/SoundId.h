#pragma once

#include <cstdint>
#include <string_view>

namespace Engine::Audio {

constexpr int kSampleRate = 32000;  // of all sounds, and of the mix

// What the mixer knows an event, a group, a switch, a state or a parameter by: FNV-1 of its name in small
// letters.
constexpr uint32_t IdOf(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char letter : name)
        hash = hash * 16777619u ^ uint8_t(letter >= 'A' && letter <= 'Z' ? letter - 'A' + 'a' : letter);
    return hash;
}

// What the game knows it by, unless its recipe gives it a number: never below 0, which stands for no sound.
constexpr int32_t EngineIdOf(std::string_view name) { return IdOf(name) & INT32_MAX; }

}  // namespace Engine::Audio
