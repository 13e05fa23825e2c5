#pragma once

#include <filesystem>
#include <fstream>

#include "app/hud/Hud_testing.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"

namespace Tallow {

// Reads what the stand-ins for the SDKs have recorded.
struct AnalyticsTest : HudTest {
    // Returns the parameters of all events with that name, as one object for each event.
    static std::vector<JsonNode> Events(std::string_view name) {
        std::vector<JsonNode> events;
        for (const std::string& line : BackendAnalyticsWrapper::Sdk().Lines()) {
            const JsonNode event = JsonNode::Parse(line);
            if (event["event"].Value() != name) continue;
            JsonNode& parameters = events.emplace_back(JsonNode::Object());
            for (const JsonNode& pair : event["parameters"].Elements())
                parameters.Set(pair.Elements()[0].Value(), pair.Elements()[1]);
        }
        return events;
    }

    // Returns the names of all logged events and properties, except for network_request.
    static std::string Story() {
        std::string story;
        for (const std::string& line : BackendAnalyticsWrapper::Sdk().Lines()) {
            const JsonNode record = JsonNode::Parse(line);
            const std::string name = record["event"].Value() + record["userProperty"].Value();
            if (name != "network_request") story += (story.empty() ? "" : " ") + name;
        }
        return story;
    }

    // Returns the contents of all files in the folder, by their relative paths.
    std::map<std::string, std::string> Files(const std::string& folder) const {
        const std::filesystem::path root = player.DataFolder() + "/" + folder;
        std::map<std::string, std::string> files;
        std::error_code isMissing;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root, isMissing)) {
            std::ifstream file(entry.path());
            if (entry.is_regular_file())
                files[entry.path().lexically_relative(root)] = {std::istreambuf_iterator<char>(file), {}};
        }
        return files;
    }
};

}  // namespace Tallow
