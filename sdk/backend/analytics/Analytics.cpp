/*
 * Turns events and user properties into lines of JSON and appends them to a capped file, if
 * collection is enabled.
 */
#include "sdk/backend/analytics/Analytics.h"

#include <nlohmann/json.hpp>

namespace Backend {

namespace {

using Json = nlohmann::ordered_json;

// The indent of -1 keeps the JSON on one line. Invalid UTF-8 is replaced instead of throwing.
std::string LineOf(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

}  // namespace

Analytics::Analytics(const std::string& folder) : _file(folder + "/analytics.jsonl", 1 << 20) {}

void Analytics::LogEvent(const std::string& name, const Parameters& parameters) const {
    if (!IsCollectionEnabled) return;
    // Pairs such as ["level",3] keep repeated names and their order.
    Json pairs = Json::array();
    for (const Parameter& parameter : parameters)
        std::visit([&](const auto& value) { pairs.push_back(Json::array({parameter.Name, value})); },
                   parameter.Value);
    _file.Append(LineOf({{"event", name}, {"parameters", pairs}}));
}

void Analytics::SetUserProperty(const std::string& name, const std::string& value) const {
    if (IsCollectionEnabled) _file.Append(LineOf({{"userProperty", name}, {"value", value}}));
}

}  // namespace Backend
