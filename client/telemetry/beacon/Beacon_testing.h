#pragma once

#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

// Keeps the events that any dispatcher prepares for as long as it exists.
class BeaconLog final : public Larkhill::Object {
  public:
    BeaconLog() { Larkhill::Subscribe<&BeaconLog::Add>(BaseTelemetryDispatcher::EventPrepared(), this); }
    ~BeaconLog() override {
        Larkhill::Unsubscribe<&BeaconLog::Add>(BaseTelemetryDispatcher::EventPrepared(), this);
    }

    std::vector<Tracking::BeaconEvent> Events;

    // The records of the events of one name, in their order.
    std::vector<JsonNode> Named(std::string_view name) const {
        std::vector<JsonNode> records;
        for (const Tracking::BeaconEvent& event : Events)
            if (event.Record()["core"]["en"].Value() == name) records.push_back(event.Record());
        return records;
    }

    // Each event so far as its name and the JSON of its members but "core"; they are forgotten then.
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
