#pragma once

#include <cstddef>
#include <deque>
#include <numeric>

namespace Tallow {

// The mean of the last `windowSize` samples. Add at least one sample before you call GetAverage.
class MovingAverage {
  public:
    explicit MovingAverage(size_t windowSize) : _windowSize(windowSize) {}

    void AddSample(float sample) {
        if (_samples.size() == _windowSize) _samples.pop_front();
        _samples.push_back(sample);
    }
    float GetAverage() const {
        return std::accumulate(_samples.begin(), _samples.end(), 0.0f) / static_cast<float>(_samples.size());
    }

  private:
    size_t _windowSize;
    std::deque<float> _samples;
};

}  // namespace Tallow
