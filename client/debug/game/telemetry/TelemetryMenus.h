#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Brindle {
class PerformanceMetricsWrapper;
}

namespace Tallow {

class AttributionSdkWrapper;
class IBackendAnalyticsWrapper;
class IKestrelTracking;
class ILocalPrefs;

// Sends a test event to the SDK's tracking.
class KestrelTelemetryDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;

    IKestrelTracking* _kestrelTracking = nullptr;
};

// Sends a test event to the attribution SDK, and shows whether the keys of the SDK are set.
class AttributionSdkDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;

    AttributionSdkWrapper* _attributionSdkWrapper = nullptr;
};

// Sends a test event to the backend's analytics, and can enable these analytics on this device for good.
class BackendAnalyticsDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void OverrideBackendAnalyticsReporting();

    IBackendAnalyticsWrapper* _backendAnalyticsWrapper = nullptr;
    ILocalPrefs* _localPrefs = nullptr;
};

// Debug commands that show the running performance measurements, and start one for the frame rate.
class PerformanceMetricsDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    std::string DisplayAllMonitors() const;

    Larkhill::Provider<Brindle::PerformanceMetricsWrapper> _performanceMetrics;
};

}  // namespace Tallow
