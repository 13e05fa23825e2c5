#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <span>
#include <string_view>

namespace Engine::Audio {

class Stream;

// Adds up the voices. The main thread and the sound thread share only atomics, so Render never waits: a
// voice's other fields are the main thread's until it sets `isPlaying`, and the sound thread's until that
// clears it.
class Mixer {
  public:
    static constexpr int kVoices = 48;

    struct Voice {
        std::atomic<bool> isPlaying = false;
        std::atomic<float> fadeStep = 0;  // what it loses with each frame, once it is to end
        std::atomic<float> pan = 0;       // from -1, left, to 1

        std::span<const int16_t> frames;
        Stream* stream = nullptr;  // of one that is streamed: where its next frames come from
        bool loops = false, isMusic = false;
        size_t position = 0, channels = 1;  // 2: left and right in turn
        float level = 1;
    };

    // Fills frames of two channels, from -1 to 1.
    void Render(std::span<float> output);

    std::array<Voice, kVoices> voices;
    std::atomic<float> effectsGain = 1, musicGain = 1;
    std::atomic<bool> isSuspended = false;

  private:
    float _gainsSoFar[2] = {};  // of effects and music: they glide to their new value within one call
};

// Where the mix goes.
class Device {
  public:
    virtual ~Device() = default;

    // Between these two it may call the mixer's Render.
    virtual void Start(Mixer& mixer) = 0;
    virtual void Stop() = 0;

    virtual void OnFrame([[maybe_unused]] float seconds) {}
    virtual void OnEvent([[maybe_unused]] std::string_view name, [[maybe_unused]] bool hasBank) {}
};

}  // namespace Engine::Audio
