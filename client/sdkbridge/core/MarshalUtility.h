#pragma once

#include <cstdlib>
#include <memory>
#include <string>
#include <vector>

#include "client/foundation/time/DateTime.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelValue.h"
#include "sdk/kestrel_api.h"

// Converts between the bridge's values and those of the C interface. sdk/kestrel_api.h says who frees what.
namespace Tallow::MarshalUtility {

// Where a native value comes from. This decides what the bridge has to free.
enum class MarshalType {
    ReturnValue,    // the bridge frees the arrays and the texts
    CallbackParam,  // the bridge frees only the arrays; the SDK frees the texts
};

// ---- To the SDK, which frees the results. An empty value becomes a null pointer, unless it is a text.

char* StringToCoTaskMemUtf8(const std::string& text);
KestrelBridge_Map ConvertDictionaryToMap(const KestrelTextMap& dictionary);
char** ConvertArrayToPtr(const std::vector<std::string>& texts);
KestrelBridge_Data ConvertDataToStruct(const std::string& bytes);

// ---- From the SDK. These functions free what the bridge owns.

OptionalText ReadOptionalText(char* text, MarshalType type = MarshalType::ReturnValue);
std::string ReadText(char* text, MarshalType type = MarshalType::ReturnValue);  // null becomes empty
KestrelTextMap ConvertMapToDictionary(KestrelBridge_Map map,
                                      MarshalType type);  // throws for a null or repeated key
std::vector<std::string> ConvertPtrToStringArray(char** texts, MarshalType type);
std::optional<std::string> ConvertStructToData(KestrelBridge_Data data);  // does not free the bytes

struct FreeNative {
    void operator()(void* memory) const { std::free(memory); }
};

// Reads an array of records, calling `read` with each record and the type. If the array is null, returns
// `length` default values.
template <class Record, class Read>
auto ConvertPtrToArray(int64_t length, Record* records, MarshalType type, Read read) {
    const std::unique_ptr<Record, FreeNative> owned(records);
    std::vector<decltype(read(*records, type))> values(length > 0 ? length : 0);
    for (size_t i = 0; records && i < values.size(); ++i)
        values[i] = read(records[i], type);
    return values;
}

// Reads an array of native objects up to the first null, and makes a new handle object for each.
template <class Handle, class Native>
std::vector<std::shared_ptr<Handle>> ConvertPtrToArray(Native** objects) {
    const std::unique_ptr<Native*, FreeNative> owned(objects);
    std::vector<std::shared_ptr<Handle>> handles;
    for (Native** object = objects; object && *object; ++object)
        handles.push_back(std::make_shared<Handle>(*object));
    return handles;
}

// ---- JSON and time

KestrelValue ConvertJsonToObject(const JsonNode& node);
KestrelList ConvertJsonToList(const JsonNode& node);
KestrelDictionary ConvertJsonToDictionary(const JsonNode& node);
JsonNode ConvertObjectToJson(const KestrelValue& value);  // throws std::invalid_argument for a 64-bit integer
JsonNode ConvertListToJson(const KestrelList& list);
JsonNode ConvertDictionaryToJson(const KestrelDictionary& dictionary);

DateTime UnixTimeStampToDateTime(double seconds);  // returns local time, exact to the millisecond
double DateTimeToUnixTimeStamp(DateTime time);     // rounded down to a whole second

}  // namespace Tallow::MarshalUtility
