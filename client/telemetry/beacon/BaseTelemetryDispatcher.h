#pragma once

#include <functional>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/Object.h"
#include "client/telemetry/beacon/BeaconEvent.h"

namespace Tallow {

class IKestrelTracking;

// For a server that tells its version; none of today's does.
class IServerVersionProvider {
  public:
    virtual std::string ServerVersion() const = 0;
};

// The base of all that turn what happens into Beacon events. It adds what every event says about player and
// game. That is where an event ends: none is sent.
class BaseTelemetryDispatcher : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr const char* UnknownValue = "unknown";

    static Larkhill::Event<const Tracking::BeaconEvent&>& EventPrepared();  // of all dispatchers

    void SetContextHeader(const std::string& key, const std::string& value);

  protected:
    virtual void SetHeaders() {}
    void LogEvent(Tracking::BeaconEvent event);
    void TryLogEvent(const std::function<Tracking::BeaconEvent()>& makeEvent);  // logs what is thrown

    // For the durations of events, which have 32 bits and no sign.
    static uint32_t ToDuration(double count);

  private:
    void SetCommonContextHeaders();
    void SetCoreParameters(Tracking::BeaconEvent& event) const;

    IKestrelTracking* _kestrelTracking = nullptr;
};

}  // namespace Tallow
