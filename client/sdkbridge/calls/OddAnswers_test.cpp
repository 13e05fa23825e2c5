/*
 * Gives the bridge answers that are unusual but possible: services that are not implemented,
 * arrays that are null despite a count, flags other than 0 and 1, a callback that runs twice, and
 * malformed data. Apart from the first test, the tests put their own functions in place of SDK
 * entries with ReplacedEntry. These functions cannot capture anything, so what they share with a
 * test is static. Replies to callbacks are checked after Settle.
 */
#include <gmock/gmock.h>

#include <cstring>

#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/http/KestrelBridge_CorvaneNetwork.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneSocialSharing.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingRequests.h"
#include "client/sdkbridge/social/KestrelBridge_PresenceService.h"

namespace Tallow {
namespace {

// Uses malloc, as strdup does, for memory that is handed over: the tests never free it. The values
// are copied into raw memory, so T must be a plain type.
template <class T>
T* NativeArray(std::initializer_list<T> values) {
    T* const array = static_cast<T*>(std::malloc(values.size() * sizeof(T)));
    std::ranges::copy(values, array);
    return array;
}

using OddAnswers = BridgeTest;

TEST_F(OddAnswers, MissingServicesAnswerOnceWithNotImplementedAndNeverNotify) {
    Start();
    std::vector<KestrelErrorCode> codes;
    const auto note = [&](const auto&... values) {
        // Takes the last argument, since the callbacks put the error there. One lambda thus fits
        // callbacks of different lengths.
        codes.push_back(std::get<sizeof...(values) - 1>(std::tie(values...))->GetCode());
    };
    KestrelBridge_MessagingService::InitiateChat({"ann"}, note);
    KestrelBridge_MessagingService::AssignWorldChat({"world"}, note);
    KestrelBridge_MessagingService::FetchWorldChatShards("world", 0, 5, note);
    KestrelBridge_KeystoneSocialSharing::RequestURL("app", "data", note);
    // Subscribe returns its error instead of calling back, so its code is noted at once, before
    // Settle.
    note(KestrelBridge_PresenceService::Subscribe({"ann"}));
    auto presence = KestrelBridge_PresenceService::AddPresenceUpdatedListener([](const auto&) { FAIL(); });
    auto sharing =
        KestrelBridge_KeystoneSocialSharing::AddAttributionUpdateListener([](const auto&) { FAIL(); });
    Settle();
    // Five operations and exactly five codes: a missing answer or a second one would change the
    // length.
    EXPECT_EQ(codes, std::vector(5, KestrelErrorCode::NOT_IMPLEMENTED));
    KestrelBridge_PresenceService::RemovePresenceUpdatedListener(presence);
    KestrelBridge_KeystoneSocialSharing::RemoveAttributionUpdateListener(sharing);
}

TEST_F(OddAnswers, NullArraysWithACountAndFlagsOfTwoAreRead) {
    using namespace KestrelBridge_MessagingService;
    Start();
    const ReplacedEntry roles(
        sdk.MessagingService_fetchModerationRoles, [](KestrelModerationRolesCallback answer, void* data) {
            // The first entry has the roles 1 and 7, the second a null array with the count 0.
            // Reading role 7 and then the size 0 gives "70".
            answer({2, NativeArray<NativeModerationRoleDetails>({{NativeArray({1, 7}), 2}, {nullptr, 0}})},
                   nullptr, data);
        });
    // Three sessions are announced without an array. The bridge still has to deliver three, each
    // with an empty key, which gives "3".
    const ReplacedEntry sessions(
        sdk.MessagingService_fetchSessions,
        [](KestrelSessionsCallback answer, void* data) { answer({3, nullptr}, nullptr, data); });
    const ReplacedEntry shards(
        sdk.MessagingService_fetchWorldChatShards,
        [](const char* world, int32_t start, int32_t count, KestrelShardsCallback answer, void* data) {
            answer(start, count, world, {1, NativeArray<KestrelBridge_Shard>({{4, 50}})}, 9, nullptr, data);
        });
    const ReplacedEntry preference(sdk.MessagingService_fetchPreferences,
                                   [](KestrelPreferenceCallback answer, void* data) {
                                       std::string language = "es";
                                       // The flag 2 has to arrive as true, written as 1. The text
                                       // is overwritten as soon as the callback returns, so "es"
                                       // is heard only if the bridge copied it during the call.
                                       answer({2, language.data()}, nullptr, data);
                                       language = "--";
                                   });

    std::ostringstream heard;
    FetchModerationRoles([&](const auto& details, const auto&) {
        heard << int(details.at(0).roles.at(1)) << details.at(1).roles.size() << ' ';
    });
    FetchSessions(
        [&](const auto& found, const auto&) { heard << found.size() << found.at(2).sessionKey << ' '; });
    FetchWorldChatShards(
        "w", 1, 2, [&](int start, int count, const auto& world, const auto& found, int total, const auto&) {
            heard << start << count << world << found.at(0).size << total << ' ';
        });
    FetchPreferences(
        [&](const Preference& found, const auto&) { heard << found.autoTranslate << found.language; });
    Settle();
    // In the third group, 1 and 2 are the start and the count, "w" is the world, 50 the size of
    // the shard and 9 the total.
    EXPECT_EQ(heard.str(), "70 3 12w509 1es");
    EXPECT_THROW(SendMessage(nullptr, {}), std::invalid_argument);
}

TEST_F(OddAnswers, EachCallbackOfAConnectionBringsAHandleOfItsOwn) {
    static void* keptData;
    static int releases;
    // Reset by hand, because statics keep their values if the test is repeated in one process.
    keptData = nullptr;
    releases = 0;
    Start();
    const ReplacedEntry release(sdk.NetworkConnectionHandleWrapper_Dispose,
                                [](KestrelNativeConnection*) { ++releases; });
    const ReplacedEntry getter(sdk.NetworkConnectionHandle_getCompletionCallback,
                               [](KestrelNativeConnection*) { return keptData; });
    const ReplacedEntry send(
        sdk.Network_sendGetRequest, [](const char*, KestrelConnectionCallback answer, void* data) {
            // Any address that is not null will do, because the functions put in place here never
            // read from it.
            auto* const connection = reinterpret_cast<KestrelNativeConnection*>(&releases);
            // Keeps the pointer by which the bridge finds the callback again. The getter above
            // returns it later.
            answer(connection, keptData = data);
            answer(connection, data);
            return connection;
        });

    std::set<KestrelConnectionHandle> handles;
    const auto connection =
        KestrelBridge_Network::SendGetRequest("url", [&](const auto& handle) { handles.insert(handle); });
    Settle();
    // Calls the callback with the handle that SendGetRequest returned. Together with one handle
    // from each of the two answers, the set holds three.
    connection->GetCompletionCallback()(connection);
    EXPECT_EQ(handles.size(), 3u);
    handles.clear();
    // Clearing the set releases the two handles from the answers. The third is still held by
    // `connection`, so its release is not counted yet.
    EXPECT_EQ(releases, 2);
    EXPECT_THROW(connection->GetHeaderCallback(), std::invalid_argument);
}

TEST_F(OddAnswers, AResponseRefusesJsonThatIsNoObjectAndRepeatedHeaders) {
    static const char* json;
    // Each call returns a new copy, since the receiver takes the text over.
    const ReplacedEntry body(sdk.CorvaneResponse_getJsonData,
                             [](KestrelNativeCorvaneResponse*) { return json ? strdup(json) : nullptr; });
    const KestrelBridge_CorvaneResponse response(nullptr);
    json = R"({"price":4.990})";
    // The last zero survives only if the number is kept as text and never becomes a double.
    EXPECT_EQ(*response.GetJsonData().begin()->second.Text(), "4.990");
    json = nullptr;
    EXPECT_TRUE(response.GetJsonData().empty());
    // This is valid JSON, but an array has no keys to fill the result with.
    json = "[1]";
    EXPECT_THROW(response.GetJsonData(), std::runtime_error);

    const ReplacedEntry headers(sdk.HttpResponse_getHeaders, [](KestrelNativeHttpResponse*) {
        // Both arrays have two elements, but the same name occurs twice. The bridge refuses this
        // instead of choosing one of the values.
        return KestrelBridge_Map{2, NativeArray({strdup("a"), strdup("a")}),
                                 NativeArray({strdup("1"), strdup("2")})};
    });
    EXPECT_THROW(response.GetHttpResponse()->GetHeaders(), std::invalid_argument);
    EXPECT_EQ(response.GetHttpResponse()->GetData(), std::nullopt);
}

}  // namespace
}  // namespace Tallow
