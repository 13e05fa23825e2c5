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

// The same for the attribution SDK, and whether that has its keys.
class AttributionSdkDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;

    AttributionSdkWrapper* _attributionSdkWrapper = nullptr;
};

// The same for the backend's analytics, which it can force to report.
class BackendAnalyticsDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void OverrideBackendAnalyticsReporting();

    IBackendAnalyticsWrapper* _backendAnalyticsWrapper = nullptr;
    ILocalPrefs* _localPrefs = nullptr;
};

// Shows the monitors that run, and has one of its own.
class PerformanceMetricsDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    std::string DisplayAllMonitors() const;

    Larkhill::Provider<Brindle::PerformanceMetricsWrapper> _performanceMetrics;
};

}  // namespace Tallow
