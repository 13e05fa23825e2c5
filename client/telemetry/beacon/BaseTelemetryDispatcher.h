#pragma once

#include <functional>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/Object.h"
#include "client/telemetry/beacon/BeaconEvent.h"

namespace Tallow {

class IKestrelTracking;

// Provides the version of the game server for telemetry events. Nothing implements this interface, because no
// current server reports its version.
class IServerVersionProvider {
  public:
    virtual std::string ServerVersion() const = 0;
};

// Base of the dispatchers, which create Beacon events for telemetry. It adds the data about the player and
// the game that all events have in common, and then raises EventPrepared. It does not send the events.
class BaseTelemetryDispatcher : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr const char* UnknownValue = "unknown";

    static Larkhill::Event<const Tracking::BeaconEvent&>& EventPrepared();  // raised for each created event

    void SetContextHeader(const std::string& key, const std::string& value);

  protected:
    virtual void SetHeaders() {}
    void LogEvent(Tracking::BeaconEvent event);
    void TryLogEvent(const std::function<Tracking::BeaconEvent()>& makeEvent);  // logs exceptions

    // Converts a duration to the type that events use, and clamps it to the range of that type.
    static uint32_t ToDuration(double count);

  private:
    void SetCommonContextHeaders();
    void SetCoreParameters(Tracking::BeaconEvent& event) const;

    IKestrelTracking* _kestrelTracking = nullptr;
};

}  // namespace Tallow
