#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <span>
#include <string_view>

namespace Engine::Audio {

class Stream;

// Mixes all playing voices into the sound that the device plays. The main thread and the sound thread share
// only atomics, so Render never waits. The other fields of a voice belong to the main thread while
// `isPlaying` is false, and to the sound thread while it is true.
class Mixer {
  public:
    static constexpr int kVoices = 48;

    struct Voice {
        std::atomic<bool> isPlaying = false;
        std::atomic<float> fadeStep = 0;  // how much `level` falls with each sample; 0: no fade
        std::atomic<float> pan = 0;       // from -1 (left) to 1 (right)

        std::span<const int16_t> frames;
        // Decodes the next samples, if the voice is streamed.
        Stream* stream = nullptr;
        bool loops = false, isMusic = false;
        size_t position = 0, channels = 1;  // with 2 channels, left and right samples alternate
        float level = 1;
    };

    // Fills `output` with samples from -1 to 1, left and right in turn.
    void Render(std::span<float> output);

    std::array<Voice, kVoices> voices;
    std::atomic<float> effectsGain = 1, musicGain = 1;
    std::atomic<bool> isSuspended = false;

  private:
    float _gainsSoFar[2] = {};  // the last gains of effects and music, from which Render glides to new ones
};

// The sound output, such as the loudspeakers: it plays the samples that the mixer renders.
class Device {
  public:
    virtual ~Device() = default;

    // Between Start and Stop, the device may call the mixer's Render.
    virtual void Start(Mixer& mixer) = 0;
    virtual void Stop() = 0;

    virtual void OnFrame([[maybe_unused]] float seconds) {}
    virtual void OnEvent([[maybe_unused]] std::string_view name, [[maybe_unused]] bool hasBank) {}
};

}  // namespace Engine::Audio
