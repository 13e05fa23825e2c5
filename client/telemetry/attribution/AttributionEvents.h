/*
 * Describes events and revenue independently of the SDK, so that game code can create them without
 * calling it. A builder collects parameters into a JSON object, an AttributionEvent joins them to
 * a name, and AttributionSdkWrapper later sends the result as JSON text.
 */
#pragma once

#include <optional>

#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelValue.h"

// The events that the game sends to the attribution SDK.
namespace Tallow {

namespace AttributionSdkConstants {
// ReportRevenue sends every purchase under this event name.
inline constexpr const char* IapEventName = "__iap__";
inline constexpr const char* EndOfFtueTutorialId = "EndOfFTUE";
}  // namespace AttributionSdkConstants

// Null and an empty object differ: HasValue is false only for null, and ReportEvent then sends
// empty text instead of JSON.
struct AttributionEventParameters {
    JsonNode Values;  // a JSON object, or null without parameters

    bool HasValue() const { return !Values.IsNull(); }
    std::string ToString() const;
};

// The setters return the builder itself. A chain that starts with Create works on a temporary, so
// it must reach Build within the same statement.
class AttributionEventParametersBuilder {
    using Builder = AttributionEventParametersBuilder;

  public:
    static Builder Create() { return {}; }
    Builder& String(const std::string& key, const std::string& value) { return Set(key, value); }
    Builder& Int(const std::string& key, int32_t value) { return Set(key, value); }
    Builder& Long(const std::string& key, int64_t value) { return Set(key, value); }
    Builder& Float(const std::string& key, float value) { return Set(key, value); }
    Builder& Double(const std::string& key, float value) { return Set(key, value); }
    // Nests the JSON itself, so the inner parameters appear as an object and not as quoted text.
    Builder& Object(const std::string& key, const AttributionEventParameters& value) {
        return Set(key, value.Values);
    }
    AttributionEventParameters Build() const { return {_parameters}; }

  private:
    Builder& Set(const std::string& key, JsonNode value);

    // Starts as an empty object, so Build without any setter still gives parameters that have a
    // value.
    JsonNode _parameters = JsonNode::Object();
};

struct AttributionEvent {
    std::string Name;
    AttributionEventParameters Parameters = {};
};

// The identifier "3" gives the event "checkpoint_3", which has no parameters.
inline AttributionEvent AttributionCheckpointEvent(const std::string& identifier) {
    return {"checkpoint_" + identifier};
}
inline AttributionEvent AttributionTutorialCompleteEvent() { return {"tutorial_complete"}; }

// Describes the sale of a single item, since ReportRevenue sends a quantity of 1 with Amount as
// the price.
struct AttributionRevenueParameters {
    std::string Currency;
    double Amount = 0;
    std::string Sku;

    std::string ToString() const;
};

// Parsers for the JSON that the SDK returns.
namespace TallowAttributionSdkSerializationUtility {
KestrelTextMap DeserializeGlobalProperties(std::string_view json);
std::string DeserializeAttributionLinkParams(std::string_view json);  // returns the deep link
}  // namespace TallowAttributionSdkSerializationUtility

}  // namespace Tallow
