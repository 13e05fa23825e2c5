/*
 * Converts values between C++ types and the C records of the SDK. Data for the SDK is copied into
 * memory from malloc, calloc or strdup; data from the SDK is copied into C++ objects, and its
 * native memory is freed according to MarshalType. Structured values travel as JSON, where the
 * object, list and dictionary functions call each other for nested values. Times are converted to
 * and from Unix seconds, with local times going through the device's time zone.
 */
#include "client/sdkbridge/core/MarshalUtility.h"

#include <cmath>
#include <cstring>
#include <ctime>
#include <stdexcept>

#include "client/foundation/time/TimeConversion.h"

namespace Tallow::MarshalUtility {

namespace {

// The entries start as null, which ConvertArrayToPtr needs for its terminator.
char** AllocateTextArray(size_t count) { return static_cast<char**>(std::calloc(count, sizeof(char*))); }

int64_t FloorToUnixSeconds(DateTime time) {
    const int64_t ticks = (time - TimeConversion::UnixEpoch).Ticks;
    // Division rounds toward zero, so a negative remainder needs one less. Half a second before
    // the epoch gives 0 - 1 = -1, while exactly two seconds before it gives -2 - 0 = -2.
    return ticks / TimeSpan::TicksPerSecond - (ticks % TimeSpan::TicksPerSecond < 0);
}

}  // namespace

// The copy ends at the first null character, even if the text goes on after it.
char* StringToCoTaskMemUtf8(const std::string& text) { return strdup(text.c_str()); }

KestrelBridge_Map ConvertDictionaryToMap(const KestrelTextMap& dictionary) {
    if (dictionary.empty()) return {};
    KestrelBridge_Map map{0, AllocateTextArray(dictionary.size()), AllocateTextArray(dictionary.size())};
    for (const auto& [key, value] : dictionary) {
        // The length is also the index of the next entry, so it grows only after both the key and
        // the value are stored.
        map.keys[map.length] = StringToCoTaskMemUtf8(key);
        map.values[map.length++] = StringToCoTaskMemUtf8(value);
    }
    return map;
}

char** ConvertArrayToPtr(const std::vector<std::string>& texts) {
    if (texts.empty()) return nullptr;
    // The extra entry stays null and marks the end, as the array is passed without a count.
    char** array = AllocateTextArray(texts.size() + 1);
    for (size_t i = 0; i < texts.size(); ++i)
        array[i] = StringToCoTaskMemUtf8(texts[i]);
    return array;
}

KestrelBridge_Data ConvertDataToStruct(const std::string& bytes) {
    // Empty input gives a null pointer and a zero length, without an allocation.
    if (bytes.empty()) return {};
    void* copy = std::memcpy(std::malloc(bytes.size()), bytes.data(), bytes.size());
    return {static_cast<int32_t>(bytes.size()), static_cast<uint8_t*>(copy)};
}

OptionalText ReadOptionalText(char* text, MarshalType type) {
    // Only a returned text belongs to the bridge. A callback's text stays with the SDK and is just
    // copied. The owner frees the text after the return value has been built from it.
    const std::unique_ptr<char, FreeNative> owned(type == MarshalType::ReturnValue ? text : nullptr);
    return text ? OptionalText(text) : OptionalText();
}

std::string ReadText(char* text, MarshalType type) { return ReadOptionalText(text, type).value_or(""); }

KestrelTextMap ConvertMapToDictionary(KestrelBridge_Map map, MarshalType type) {
    if (map.length <= 0) return {};
    // The arrays themselves are freed for either type, whereas `type` decides about the texts in
    // them.
    const std::unique_ptr<char*, FreeNative> keys(map.keys), values(map.values);
    KestrelTextMap dictionary;
    std::string fault;  // thrown after everything is freed
    // Goes on after a fault, because the remaining texts still have to be read in order to be
    // freed. With several faults, the last one is reported.
    for (int32_t i = 0; i < map.length; ++i) {
        const OptionalText key = ReadOptionalText(keys ? map.keys[i] : nullptr, type);
        std::string value = ReadText(values ? map.values[i] : nullptr, type);
        if (!key)
            fault = "a null key";
        else if (!dictionary.emplace(*key, std::move(value)).second)
            fault = "the key '" + *key + "' twice";
    }
    if (!fault.empty()) throw std::invalid_argument("A map of the SDK has " + fault);
    return dictionary;
}

std::vector<std::string> ConvertPtrToStringArray(char** texts, MarshalType type) {
    const std::unique_ptr<char*, FreeNative> owned(texts);
    std::vector<std::string> copies;
    // Stops at the null entry that ends the array; a null array gives an empty result.
    for (char** text = texts; text && *text; ++text)
        copies.push_back(ReadText(*text, type));
    return copies;
}

std::optional<std::string> ConvertStructToData(KestrelBridge_Data data) {
    // A null pointer means no data, while a valid pointer with length 0 gives an empty string. A
    // negative length counts as 0.
    if (!data.bytes) return std::nullopt;
    return std::string(data.bytes, data.bytes + std::max(data.length, 0));
}

KestrelValue ConvertJsonToObject(const JsonNode& node) {
    if (node.IsNull()) return {};
    if (node.GetKind() == JsonNode::Kind::Array) return ConvertJsonToList(node);
    if (node.GetKind() == JsonNode::Kind::Object) return ConvertJsonToDictionary(node);
    // Numbers and booleans become texts here: true turns into "true", and converting that back
    // gives a JSON string.
    return node.Value();
}

KestrelList ConvertJsonToList(const JsonNode& node) {
    KestrelList list;
    for (const JsonNode& element : node.Elements())
        list.push_back(ConvertJsonToObject(element));
    return list;
}

KestrelDictionary ConvertJsonToDictionary(const JsonNode& node) {
    KestrelDictionary dictionary;
    for (const auto& [name, value] : node.Members())
        dictionary.emplace(name, ConvertJsonToObject(value));
    return dictionary;
}

JsonNode ConvertObjectToJson(const KestrelValue& value) {
    // Has an overload for each alternative, so a float is formatted as a float and not widened to
    // double.
    struct {
        JsonNode operator()(std::monostate) const { return {}; }
        JsonNode operator()(bool flag) const { return flag; }
        JsonNode operator()(int32_t number) const { return number; }
        JsonNode operator()(int64_t number) const {
            // Ends the whole conversion, even if the number is deep inside a list or dictionary.
            throw std::invalid_argument("Unknown value in dictionary: " + std::to_string(number));
        }
        JsonNode operator()(float number) const { return number; }
        JsonNode operator()(double number) const { return number; }
        JsonNode operator()(const std::string& text) const { return text; }
        JsonNode operator()(const KestrelList& list) const { return ConvertListToJson(list); }
        JsonNode operator()(const KestrelDictionary& dictionary) const {
            return ConvertDictionaryToJson(dictionary);
        }
    } convert;
    return std::visit(convert, value);
}

JsonNode ConvertListToJson(const KestrelList& list) {
    JsonNode array = JsonNode::Array();
    for (const KestrelValue& element : list)
        array.Add(ConvertObjectToJson(element));
    return array;
}

JsonNode ConvertDictionaryToJson(const KestrelDictionary& dictionary) {
    JsonNode object = JsonNode::Object();
    for (const auto& [name, value] : dictionary)
        object.Set(name, ConvertObjectToJson(value));
    return object;
}

// Uses the same rules for the device's time zone as DateTimeToUnixTimeStamp, so that a date comes back as it
// was sent.
DateTime UnixTimeStampToDateTime(double seconds) {
    // Rounds to whole milliseconds, so 1.2346 seconds becomes 1235 ms.
    const DateTime time =
        TimeConversion::UnixEpoch + TimeSpan{std::llround(seconds * 1000) * TimeSpan::TicksPerMillisecond};
    // Serves only to find the zone's offset at that moment; the fraction of a second stays in
    // `time`.
    const std::time_t whole = FloorToUnixSeconds(time);
    std::tm local{};
    localtime_r(&whole, &local);
    // In a zone one hour ahead of UTC, tm_gmtoff is 3600, so timestamp 0 becomes 01:00 local time.
    return {time.Ticks + local.tm_gmtoff * TimeSpan::TicksPerSecond, false};
}

// Drops fractions of a second by rounding down.
double DateTimeToUnixTimeStamp(DateTime time) {
    const std::time_t seconds = FloorToUnixSeconds(time);
    if (time.IsUtc) return static_cast<double>(seconds);
    std::tm local{};
    // Splits the local clock time into fields without shifting it; mktime then reads those fields
    // as local time. One hour ahead of UTC, 01:00 on the first day of 1970 gives 3600 here and 0
    // as the result.
    gmtime_r(&seconds, &local);
    // Lets mktime work out whether daylight saving time applies on that date; gmtime_r has set the
    // field to 0, which would rule it out.
    local.tm_isdst = -1;
    return static_cast<double>(std::mktime(&local));
}

}  // namespace Tallow::MarshalUtility
