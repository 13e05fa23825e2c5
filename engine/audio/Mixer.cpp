#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/Stream.h"

namespace Engine::Audio {

namespace {

// Adds a voice to the output. Returns false if the voice has ended.
bool AddVoice(Mixer::Voice& voice, float gain, float newGain, std::span<float> output) {
    const float pan = voice.pan, fadeStep = voice.fadeStep;
    const float left = std::min(1.0f, 1 - pan) / INT16_MAX, right = std::min(1.0f, 1 + pan) / INT16_MAX;
    const float gainStep = (newGain - gain) / (output.size() / 2);
    for (size_t i = 0; i + 1 < output.size(); i += 2) {
        if (voice.position + voice.channels > voice.frames.size()) {
            if (voice.stream)
                voice.frames = voice.stream->Next();
            else if (!voice.loops)
                return false;
            if (voice.frames.empty()) return false;
            voice.position = 0;
        }
        voice.level -= fadeStep;
        if (voice.level <= 0) return false;
        const float level = voice.level * gain;
        gain += gainStep;
        output[i] += voice.frames[voice.position] * level * left;
        output[i + 1] += voice.frames[voice.position + voice.channels - 1] * level * right;
        voice.position += voice.channels;
    }
    return true;
}

// Compresses loud samples, so that many loud voices together aren't cut off.
float Limit(float sample) {
    constexpr float kKnee = 0.75f, kRoom = 1 - kKnee;
    const float over = std::abs(sample) - kKnee;
    return over <= 0 ? sample : std::copysign(kKnee + kRoom * over / (over + kRoom), sample);
}

}  // namespace

void Mixer::Render(std::span<float> output) {
    std::ranges::fill(output, 0.0f);
    if (isSuspended || output.size() < 2) return;
    const float gains[2] = {effectsGain, musicGain};
    for (Voice& voice : voices)
        if (voice.isPlaying && !AddVoice(voice, _gainsSoFar[voice.isMusic], gains[voice.isMusic], output))
            voice.isPlaying = false;
    std::ranges::copy(gains, _gainsSoFar);
    for (float& sample : output)
        sample = Limit(sample);
}

}  // namespace Engine::Audio
