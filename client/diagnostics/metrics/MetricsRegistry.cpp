#include "client/diagnostics/metrics/MetricsRegistry.h"

#include "client/diagnostics/metrics/Metrics.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"

namespace Larkhill {

AUTHORED(MetricsRegistry);

void MetricsRegistry::OnFrame(float) {
    Metrics::Update();
    if (++_checkDeviceOrientationFrameCount > CHECK_DEVICE_ORIENTATION_FRAME_INTERVAL)
        CheckDeviceOrientation();
}

void MetricsRegistry::CheckDeviceOrientation() {
    _checkDeviceOrientationFrameCount = 0;
    bool isFaceDown = Engine::Screen::DeviceOrientation() == Engine::Screen::Orientation::FaceDown;
    if (isFaceDown && !_wasFaceDown) Metrics::WriteReports();
    _wasFaceDown = isFaceDown;
}

}  // namespace Larkhill
