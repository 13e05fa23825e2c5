#pragma once

#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

// Collects the events that any dispatcher prepares while this object exists.
class BeaconLog final : public Larkhill::Object {
  public:
    BeaconLog() { Larkhill::Subscribe<&BeaconLog::Add>(BaseTelemetryDispatcher::EventPrepared(), this); }
    ~BeaconLog() override {
        Larkhill::Unsubscribe<&BeaconLog::Add>(BaseTelemetryDispatcher::EventPrepared(), this);
    }

    std::vector<Tracking::BeaconEvent> Events;

    // Returns the records of all events with this name, in their order.
    std::vector<JsonNode> Named(std::string_view name) const {
        std::vector<JsonNode> records;
        for (const Tracking::BeaconEvent& event : Events)
            if (event.Record()["core"]["en"].Value() == name) records.push_back(event.Record());
        return records;
    }

    // Returns each event as its name and the JSON of its members except "core", and removes the events.
    std::vector<std::string> Take() {
        std::vector<std::string> lines;
        for (const Tracking::BeaconEvent& event : std::exchange(Events, {})) {
            JsonNode members = JsonNode::Object();
            for (const auto& [key, value] : event.Record().Members())
                if (key != "core") members.Set(key, value);
            lines.push_back(event.Record()["core"]["en"].Value() + " " + members.ToString());
        }
        return lines;
    }

  private:
    void Add(const Tracking::BeaconEvent& event) { Events.push_back(event); }
};

}  // namespace Tallow
