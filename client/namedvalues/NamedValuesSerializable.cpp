#include "client/namedvalues/NamedValuesSerializable.h"

#include <nlohmann/json.hpp>

namespace Tallow::NamedValuesSerializable {
namespace {

using Json = nlohmann::ordered_json;

template <class Set, class Visit>
void ForEachArray(Set& values, Visit visit) {
    visit("SerializedBools", values.Bools);
    visit("SerializedFloats", values.Floats);
    visit("SerializedInts", values.Ints);
    visit("SerializedStrings", values.Strings);
    visit("SerializedThrottles", values.Throttles);
}

}  // namespace

std::string ToJson(const NamedValueOverrideSet& values) {
    Json json{{"LayerType", values.Bools.Type()}};
    ForEachArray(values, [&](const char* name, const auto& provider) {
        Json& entries = json[name] = Json::array();
        for (const auto& [key, value] : provider.Values())
            entries.push_back({{"Key", key}, {"Value", value}});
    });
    return json.dump();
}

std::unique_ptr<NamedValueOverrideSet> FromJson(std::string_view text) {
    const Json json = Json::parse(text);
    auto values =
        std::make_unique<NamedValueOverrideSet>(json.value("LayerType", NamedValueLayerType::Unknown));
    ForEachArray(*values, [&]<class T>(const char* name, OverrideNamedValueProvider<T>& provider) {
        for (const Json& entry : json.value(name, Json::array()))
            provider.SetValue(entry.at("Key").get<std::string>(), entry.at("Value").get<T>());
    });
    return values;
}

}  // namespace Tallow::NamedValuesSerializable
