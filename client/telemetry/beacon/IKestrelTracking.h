/*
 * Gives telemetry callers one interface for sending events, switching tracking and reading the
 * session id, so that they don't depend on the SDK's service. The stub below fulfils the same
 * contract without using its arguments, and callers run the same code whichever implementation
 * they are given.
 */
#pragma once

#include <memory>
#include <string>

#include "client/diagnostics/errors/KestrelError.h"
#include "client/foundation/injection/Object.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tracking {
class BeaconEvent;
}

namespace Tallow {

class JsonNode;

// Sends telemetry events through the SDK's tracking service.
class IKestrelTracking : public IInitializable {
  public:
    virtual bool IsEnabled() const = 0;
    virtual void SetEnabled(bool isEnabled) = 0;
    virtual std::shared_ptr<const IKestrelError> LogEvent(const Tracking::BeaconEvent& event) = 0;
    virtual void LogEventForQvProbe(const Tracking::BeaconEvent& event) = 0;
    virtual void SetContextAttribute(const std::string& key, const JsonNode& value) = 0;
    virtual void SetPostEnable(bool isEnabled) = 0;
    virtual std::string GetSessionId() const = 0;
};

// Does nothing, on purpose: the game sends its analytics to the backend, and none through the SDK.
class StubbedKestrelTrackingWrapper : public Larkhill::Object, public IKestrelTracking {
  public:
    // The callback runs before this returns. Without that call, the caller would never learn that
    // the step is done.
    void Initialize(Larkhill::Callback<> onInitialized) override { onInitialized(); }
    bool IsEnabled() const override { return true; }
    void SetEnabled(bool) override {}
    std::shared_ptr<const IKestrelError> LogEvent(const Tracking::BeaconEvent&) override {
        // Callers get an error object built from NotAnError, not a null pointer, so they can
        // examine the result as they would a real one.
        return std::make_shared<KestrelError>(KestrelError::NotAnError);
    }
    void LogEventForQvProbe(const Tracking::BeaconEvent&) override {}
    void SetContextAttribute(const std::string&, const JsonNode&) override {}
    void SetPostEnable(bool) override {}
    std::string GetSessionId() const override { return {}; }
};

}  // namespace Tallow
