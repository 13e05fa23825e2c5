/*
 * Puts a recording function in the place of each entry that sdk/kestrel_api.h lists, and takes it
 * away again on destruction. A recorded call passes through ShowAll, which turns each argument
 * into text with the matching Show, and then through Record, which stores the line until Take
 * fetches it. The lists are shared by the whole file, so two recorders must not exist at once.
 */
#include "client/sdkbridge/calls/EntryRecorder_testing.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow {
namespace {

using MarshalUtility::MarshalType;

// The recording functions are plain function pointers without state of their own, so they need a
// list that they can reach from anywhere.
std::vector<std::string> recordedCalls;
// The constructor adds all entries and the first call of an entry removes it. Take and the
// destructor leave this set alone.
std::set<std::string> neverCalled;

// These functions return an argument as text, for the record of a call. They also free the arguments that the
// SDK would own.
std::string Show(const char* text) { return !text ? "null" : *text ? text : "empty"; }
// Without this overload, the template for scalars would be the better match and would show the
// text as "object".
std::string Show(char* text) { return Show(static_cast<const char*>(text)); }
std::string Show(char** texts) {
    // An empty list is an output parameter, because lists that are passed in are never empty.
    if (texts && !*texts) return "out";
    return texts
               ? fmt::format(
                     "[{}]",
                     fmt::join(MarshalUtility::ConvertPtrToStringArray(texts, MarshalType::ReturnValue), " "))
               : "null";
}
// Pairs follow each other without a separator: a map with one pair reads "{a=a2}", one with two
// pairs "{a=a2b=b2}".
std::string Show(KestrelBridge_Map map) {
    std::string text;
    for (const auto& [key, value] : MarshalUtility::ConvertMapToDictionary(map, MarshalType::ReturnValue))
        text += key + '=' + value;
    return '{' + text + '}';
}
std::string Show(KestrelBridge_Data data) {
    // Frees the bytes only when the function returns, after the conversion has read them.
    const std::unique_ptr<uint8_t, MarshalUtility::FreeNative> owned(data.bytes);
    return "bytes " + MarshalUtility::ConvertStructToData(data).value_or("null");
}
std::string Show(const KestrelAssetResolution* size) {
    return size ? fmt::format("{}x{}", size->width, size->height) : "null";
}
std::string Show(int32_t*) { return "out"; }
std::string Show(double*) { return "out"; }
// The empty text makes ShowAll skip the argument, so a callback's data pointer leaves no trace in
// the record.
std::string Show(void*) { return {}; }

template <class T>
    requires std::is_scalar_v<T>
std::string Show(T value) {
    // The plus turns small types into int: true is written as 1, and a byte as a number instead of
    // a character.
    if constexpr (std::is_arithmetic_v<T>)
        return fmt::format("{}", +value);
    else if constexpr (std::is_function_v<std::remove_pointer_t<T>>)
        return value ? "callback" : "null";
    else
        return value ? "object" : "null";
}

// Declared here because the records' Show functions call it, and defined after them so that it
// finds those functions.
template <class... Values>
std::string ShowAll(Values... values);

// The names only count the fields. If a record gains or loses a field, this stops compiling until
// its list of letters is adjusted.
#define SHOW_RECORD(Record, ...)                 \
    std::string Show(const Record& record) {     \
        const auto& [__VA_ARGS__] = record;      \
        return '<' + ShowAll(__VA_ARGS__) + '>'; \
    }
SHOW_RECORD(BridgeChannelListener, a, b)
SHOW_RECORD(BridgeMessagingNotificationListener, a, b, c)
SHOW_RECORD(KestrelBridge_GroupsGroupRoleImpl, a, b, c, d, e, f, g)
SHOW_RECORD(KestrelBridge_NativeGroupRecommendationsRequest, a, b, c, d, e, f, g)
SHOW_RECORD(KestrelBridge_NativeKeystonePersonaSearchRequest, a, b, c)
SHOW_RECORD(NativeFetchMembersRequest, a, b)
SHOW_RECORD(NativeGroupCreateParams, a, b, c, d, e, f, g, h, i, j)
SHOW_RECORD(NativeGroupMemberRecommendationsRequest, a, b, c)
SHOW_RECORD(NativeGroupSearchRequest, a, b, c, d, e, f, g, h, i, j, k, l, m)
SHOW_RECORD(NativeMessageHistoryRequest, a, b, c, d)
SHOW_RECORD(NativeValidateGroupNameRequest, a, b, c)
SHOW_RECORD(NativeWorldChatAssignRequest, a, b)

template <class... Values>
std::string ShowAll(Values... values) {
    std::string text;
    // The braces make Show run from left to right. The arguments "a", 2, a function and its data
    // give "a, 2, callback".
    for (const std::string& shown : std::vector<std::string>{Show(values)...})
        if (!shown.empty()) text += (text.empty() ? "" : ", ") + shown;
    return text;
}

void Record(const std::string& entry, const std::string& arguments) {
    neverCalled.erase(entry);
    // Matches Dispose as well as dispose. Such calls are left out of the record but still count as
    // made. When handles are released would otherwise decide what a test sees.
    if (!entry.ends_with("ispose")) recordedCalls.push_back(entry + '(' + arguments + ')');
}

// Replaces an entry of the SDK with a function that records the calls. `name` is a lambda that returns the
// entry's name. Each lambda has a type of its own, so each entry gets its own recording function.
template <class Result, class... Parameters, class Name>
void RecordCallsOf(NativeEntry<Result(Parameters...)>& entry, Name name) {
    neverCalled.insert(name());
    // The plus converts the lambda to a function pointer, which requires that it captures nothing.
    // The name is therefore obtained by creating the lambda's type anew. Result() also works for
    // void.
    entry.Replace(reinterpret_cast<void*>(+[](Parameters... arguments) {
        Record(Name()(), ShowAll(arguments...));
        return Result();
    }));
}

}  // namespace

EntryRecorder::EntryRecorder() {
// Expands once per entry in the list, so an entry added there is recorded without a change here.
#define KESTREL_ENTRY(library, result, name, arguments) RecordCallsOf(sdk.name, [] { return #name; });
#include "sdk/kestrel_api.h"
#undef KESTREL_ENTRY
}

EntryRecorder::~EntryRecorder() {
#define KESTREL_ENTRY(library, result, name, arguments) sdk.name.Replace(nullptr);
#include "sdk/kestrel_api.h"
#undef KESTREL_ENTRY
    recordedCalls.clear();
}

std::string EntryRecorder::Take() {
    // Empties the list in the same step, so each call belongs to one Take only.
    return fmt::format("{}", fmt::join(std::exchange(recordedCalls, {}), " "));
}

std::set<std::string> EntryRecorder::NeverCalled() { return neverCalled; }

}  // namespace Tallow
