/*
 * Finds attributes by key and turns their text into bools, numbers, dates and enum values. The
 * number parsers share ValueOrZero, which logs a failure and falls back to zero, and
 * SafeParseDateTime builds on SafeParseLong. The functions keep no state and report bad input only
 * through the log.
 */
#include "client/meta/economy/items/InventoryAttributeParser.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <google/protobuf/util/json_util.h>

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/Unicode.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/ui/core/UINumbers.h"

namespace Tallow::InventoryAttributeParser {
namespace {

// Used only for the error message below. The conversion status is ignored, so an attribute that
// fails to convert still takes up an entry in the text.
std::string ToJson(const AttributeList& list) {
    std::vector<std::string> entries;
    for (const ::Attribute& attribute : list)
        std::ignore = google::protobuf::util::MessageToJsonString(attribute, &entries.emplace_back());
    return fmt::format("[ {} ]", fmt::join(entries, ", "));
}

template <class T>
T ValueOrZero(std::optional<T> value, std::string_view text, std::string_view typeName) {
    if (!value) LogParseError(text, typeName);
    return value.value_or(T());
}

}  // namespace

// The pointer leads into `list`, so it is valid only while the list lives unchanged. Keys are
// compared exactly, including letter case.
const std::string* FindAttributeValue(const AttributeList& list, std::string_view key) {
    for (const ::Attribute& attribute : list)
        if (attribute.Key() == key) return &attribute.Value();
    return nullptr;
}

std::string GetAttributeValue(const AttributeList& list, std::string_view key) {
    if (const std::string* value = FindAttributeValue(list, key)) return *value;
    TallowLog::Error(
        LogCategory::Gameplay,
        fmt::format("Failed to find attribute with key: \"{0}\" in list {1}", key, ToJson(list)));
    return {};
}

// "True" and "TRUE" both give true. "1" is neither word, so it is logged and gives false.
bool SafeParseBool(std::string_view text) {
    const std::string word = Vantor::Text::Unicode::ToUpper(UINumbers::Trim(text));
    if (word != "TRUE" && word != "FALSE") LogParseError(text, "Boolean");
    return word == "TRUE";
}

int32_t SafeParseInt(std::string_view text) { return ValueOrZero(UINumbers::ParseInt(text), text, "Int32"); }

int64_t SafeParseLong(std::string_view text) {
    return ValueOrZero(UINumbers::ParseLong(text), text, "Int64");
}

// A comma is rejected before parsing, so "1,500" is logged and gives 0, not 1500 or 1.5.
float SafeParseFloat(std::string_view text) {
    const bool hasGroups = text.find(',') != text.npos;
    return ValueOrZero(hasGroups ? std::nullopt : UINumbers::ParseFloat(text), text, "Single");
}

DateTime SafeParseDateTime(std::string_view text) {
    constexpr int64_t kYear1 = -62'135'596'800, kEndOfYear9999 = 253'402'300'799;
    // The limits are the first second of year 1 and the last of year 9999. Clamping comes before
    // the multiplication, so that a huge number cannot overflow the ticks. Malformed text gives 0,
    // which is the start of 1970.
    const int64_t seconds = std::clamp(SafeParseLong(text), kYear1, kEndOfYear9999);
    return TimeConversion::UnixEpoch + TimeSpan{seconds * TimeSpan::TicksPerSecond};
}

void LogParseError(std::string_view text, std::string_view typeName) {
    TallowLog::Error(
        LogCategory::Gameplay,
        fmt::format("Failed to parse attribute with string value \"{}\" as type {}.", text, typeName));
}

int64_t SafeParseEnumValue(std::string_view text, const Larkhill::EnumNames& names,
                           std::string_view typeName) {
    using Vantor::Text::Unicode::ToUpper;
    const std::optional<int64_t> number = UINumbers::ParseLong(text);
    const std::string name = ToUpper(UINumbers::Trim(text));
    // If the text is not a number, `number` is empty and equals no value, so only the name can
    // match.
    for (const auto& entry : names.Entries())
        if (entry.value == number || ToUpper(entry.name) == name) return entry.value;
    // Only text that is not a number is logged. A number that the enum lacks gives 0 silently.
    if (!number) LogParseError(text, typeName);
    return 0;
}

}  // namespace Tallow::InventoryAttributeParser
