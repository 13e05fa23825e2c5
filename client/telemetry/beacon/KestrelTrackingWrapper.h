/*
 * Declares the tracking implementation that is backed by the SDK. Both ways of logging an event
 * end in LogEvent, so both pass through the automation hook and then the service. Initialize has
 * nothing to wait for and calls back at once.
 */
#pragma once

#include "client/telemetry/beacon/IKestrelTracking.h"

namespace Tallow {

class IAutomationSystem;

// Sends Beacon events through the SDK. The game binds StubbedKestrelTrackingWrapper instead, so it sends
// none.
class KestrelTrackingWrapper final : public Larkhill::Object, public IKestrelTracking {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override { onInitialized(); }
    bool IsEnabled() const override;
    void SetEnabled(bool isEnabled) override;
    std::shared_ptr<const IKestrelError> LogEvent(const Tracking::BeaconEvent& event) override;
    // Drops the error that LogEvent returns, because this method has no way to report it.
    void LogEventForQvProbe(const Tracking::BeaconEvent& event) override { LogEvent(event); }
    void SetContextAttribute(const std::string& key, const JsonNode& value) override;
    void SetPostEnable(bool isEnabled) override;
    std::string GetSessionId() const override;
    void AutomationLogBeaconEvent(const Tracking::BeaconEvent& event);

  private:
    // Set by injection, and must be set before the first event, since logging reads it without a
    // null check.
    IAutomationSystem* _automation = nullptr;
};

}  // namespace Tallow
