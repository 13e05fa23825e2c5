/*
 * Converts between the attribution types and text. The ToString methods give a bracketed form for
 * people to read, not JSON, while the two Deserialize functions read the SDK's JSON.
 */
#include "client/telemetry/attribution/AttributionEvents.h"

#include <fmt/core.h>

namespace Tallow {

std::string AttributionEventParameters::ToString() const {
    if (!HasValue()) return "[Missing Value]";
    std::string text = "[";
    // Members follow each other without a separator, and a nested object gets its own brackets
    // through recursion.
    for (const auto& [key, value] : Values.Members())
        text += key + ":" +
                (value.GetKind() == JsonNode::Kind::Object ? AttributionEventParameters{value}.ToString()
                                                           : value.Value());
    return text + "]";
}

AttributionEventParametersBuilder& AttributionEventParametersBuilder::Set(const std::string& key,
                                                                          JsonNode value) {
    // Setting a key again replaces its value but keeps its first position.
    _parameters.Set(key, std::move(value));
    return *this;
}

std::string AttributionRevenueParameters::ToString() const {
    // For example, "[Currency: EUR, Amount: 4.99, Sku: gems]".
    return fmt::format("[Currency: {0}, Amount: {1}, Sku: {2}]", Currency, Amount, Sku);
}

KestrelTextMap TallowAttributionSdkSerializationUtility::DeserializeGlobalProperties(std::string_view json) {
    const JsonNode object = JsonNode::Parse(json);
    KestrelTextMap properties;
    // Values become text whatever their kind, so the number 1 is stored as "1".
    for (const auto& [key, value] : object.Members())
        properties.insert_or_assign(key, value.Value());
    return properties;
}

std::string TallowAttributionSdkSerializationUtility::DeserializeAttributionLinkParams(
    std::string_view json) {
    return JsonNode::Parse(json)["Deeplink"].Value();
}

}  // namespace Tallow
