#pragma once

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "engine/audio/SoundEngine.h"

namespace Engine::Audio {

// Takes the place of the loudspeakers while it exists. Each RenderUpdate renders the sound of its frame.
class RecordingDevice final : public Device {
  public:
    RecordingDevice() { SetDevice(this); }
    ~RecordingDevice() override { SetDevice(nullptr); }

    // Returns the loudest sample of the left and of the right channel since the last call.
    std::pair<float, float> TakePeaks() { return std::exchange(_peaks, {}); }
    float TakePeak() {
        const auto [left, right] = TakePeaks();
        return std::max(left, right);
    }

    void Start(Mixer& mixer) override { _mixer = &mixer; }
    void Stop() override { _mixer = nullptr; }
    void OnEvent(std::string_view name, bool hasBank) override {
        events.push_back(std::string(name) + (hasBank ? "" : " (no bank)"));
    }
    void OnFrame(float seconds) override {
        _buffer.resize(2 * std::lround(seconds * kSampleRate));
        _mixer->Render(_buffer);
        for (size_t i = 0; i < _buffer.size(); i += 2)
            _peaks = {std::max(_peaks.first, std::abs(_buffer[i])),
                      std::max(_peaks.second, std::abs(_buffer[i + 1]))};
    }

    std::vector<std::string> events;  // the names of all posted events

  private:
    Mixer* _mixer = nullptr;
    std::vector<float> _buffer;
    std::pair<float, float> _peaks;
};

}  // namespace Engine::Audio
