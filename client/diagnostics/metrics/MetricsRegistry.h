#pragma once

#include "engine/core/Component.h"

namespace Larkhill {

// Updates the Metrics in each frame, and writes their reports each time the device is laid face down.
class MetricsRegistry final : public Engine::Component {
  public:
    void OnFrame(float dt) override;

  private:
    static constexpr int32_t CHECK_DEVICE_ORIENTATION_FRAME_INTERVAL = 10;

    void CheckDeviceOrientation();

    int32_t _checkDeviceOrientationFrameCount = 0;
    bool _wasFaceDown = false;
};

}  // namespace Larkhill
