/*
 * Forwards chat requests to the native SDK and turns its answers into C++ values. Each request
 * function gives the SDK a Receive function typed for its callback, plus the data that Keep makes
 * from that callback. The FromNative overloads define how a native answer becomes the type the
 * callback takes; their unnamed As parameter carries no data and only selects the overload. The
 * functions keep no state here between calls.
 */
#include "client/sdkbridge/social/KestrelBridge_MessagingRequests.h"

#include "client/sdkbridge/social/SocialMarshal.h"

namespace Tallow {

// Lets callers convert an array with a function of the record alone, by dropping the second
// argument that ConvertPtrToArray passes to its converter. The inner lambda holds read by
// reference, so it is valid only while this call runs.
template <class Record, class Read>
static auto TakeRecords(int64_t length, Record* records, Read read) {
    return MarshalUtility::ConvertPtrToArray(length, records, MarshalUtility::MarshalType::CallbackParam,
                                             [&](const Record& record, auto) { return read(record); });
}

static auto FromNative(As<KestrelBridge_MessagingService::WorldChatAssignResponse>,
                       NativeWorldChatAssignResponse native) {
    // The values are matched to the fields by position. The switch count and the shard index are
    // both int32_t, so swapping those two fields in the struct would still compile but exchange
    // their values. The channel gets a new wrapper object for each answer.
    return KestrelBridge_MessagingService::WorldChatAssignResponse{
        native.remainingDailyShardSwitchCount,
        std::make_shared<KestrelBridge_MessagingChannel>(native.channelWrapper), native.shardIndex,
        CopyPlayersText(native.worldChatName)};
}

// The callback takes the same struct that the SDK fills in, so a plain copy is enough.
static auto FromNative(As<KestrelBridge_MessagingConfig>, KestrelBridge_MessagingConfig native) {
    return native;
}
static auto FromNative(As<KestrelBridge_MessagingServerConfig>, KestrelBridge_MessagingServerConfig native) {
    return native;
}

// Shards also need no conversion, so the reader returns each record as it came.
static auto FromNative(As<std::vector<KestrelBridge_Shard>>, KestrelBridge_ShardArray native) {
    return TakeRecords(native.Size, native.Shards, [](KestrelBridge_Shard shard) { return shard; });
}

// Converts an array of arrays: the outer pass visits one details record at a time, and the inner
// pass reads the roles that this record points to.
static auto FromNative(As<std::vector<KestrelBridge_MessagingService::ModerationRoleDetails>>,
                       KestrelBridge_ModerationRoleDetailsArray native) {
    return TakeRecords(native.Size, native.Details, [](NativeModerationRoleDetails details) {
        using namespace KestrelBridge_MessagingService;
        // Roles are cast by number, so 0 becomes VOLUNTEER and 1 becomes EMPLOYEE. Any other
        // number is kept as an unnamed value, which a switch over the enum must expect.
        return ModerationRoleDetails{TakeRecords(details.rolesLength, details.roles,
                                                 [](int32_t role) { return ModerationRole(role); })};
    });
}

static auto FromNative(As<KestrelBridge_MessagingService::Preference>, NativeMessagingPreference native) {
    // The comparison turns the native flag into a bool, so every non-zero value counts as on.
    return KestrelBridge_MessagingService::Preference{native.autoTranslate != 0,
                                                      CopyPlayersText(native.language)};
}

static auto FromNative(As<std::vector<KestrelBridge_MessagingService::ConnectedSession>>,
                       KestrelBridge_ConnectedSessionArray native) {
    // All three fields are strings, so the compiler cannot notice a wrong order; keep it the same
    // as in ConnectedSession.
    return TakeRecords(native.Size, native.Sessions, [](NativeConnectedSessions session) {
        return KestrelBridge_MessagingService::ConnectedSession{CopyPlayersText(session.sessionKey),
                                                                CopyPlayersText(session.clientVersion),
                                                                CopyPlayersText(session.timestamp)};
    });
}

namespace KestrelBridge_MessagingService {

// A GenericCallback has no values in front of the error, so the error handle is all that the
// caller learns from the answer.
void InitiateChat(const std::vector<std::string>& userIds, GenericCallback callback) {
    sdk.MessagingService_initiateChat(MarshalUtility::ConvertArrayToPtr(userIds), Receive<GenericCallback>,
                                      Keep(callback));
}
void SendMessage(const MessageHandle& message, GenericCallback callback) {
    // The local keeps the result of Hold in existence until the native call has returned.
    const auto held = Hold(message, "message");
    sdk.MessagingService_sendMessage(held, Receive<GenericCallback>, Keep(callback));
}
void AssignWorldChat(const WorldChatAssignRequest& request, WorldChatAssignCallback callback) {
    // The native request points into the caller's worldChatName instead of owning a copy. A
    // request with an untouched shardIndex passes on its default of -1.
    sdk.MessagingService_assignWorldChat({request.worldChatName.c_str(), request.shardIndex},
                                         Receive<WorldChatAssignCallback>, Keep(callback));
}
void FetchWorldChatConfig(WorldChatConfigCallback callback) {
    sdk.MessagingService_fetchWorldChatConfig(Receive<WorldChatConfigCallback>, Keep(callback));
}
// The answer repeats the start, the count and the name, so a caller with several pages under way
// can tell which one has arrived.
void FetchWorldChatShards(const std::string& worldName, int32_t startIndex, int32_t count,
                          FetchShardsCallback callback) {
    sdk.MessagingService_fetchWorldChatShards(worldName.c_str(), startIndex, count,
                                              Receive<FetchShardsCallback>, Keep(callback));
}
void FetchModerationRoles(ModerationRolesCallback callback) {
    sdk.MessagingService_fetchModerationRoles(Receive<ModerationRolesCallback>, Keep(callback));
}
// The flag and the language travel together, so changing one means sending the other again.
// FetchPreferences delivers the same pair as a Preference.
void SetAutoTranslate(bool autoTranslate, const std::string& language, GenericCallback callback) {
    sdk.MessagingService_setAutoTranslate(autoTranslate, language.c_str(), Receive<GenericCallback>,
                                          Keep(callback));
}
void FetchPreferences(PreferenceCallback callback) {
    sdk.MessagingService_fetchPreferences(Receive<PreferenceCallback>, Keep(callback));
}
void FetchServerConfig(ServerConfigCallback callback) {
    sdk.MessagingService_fetchServerConfig(Receive<ServerConfigCallback>, Keep(callback));
}
void FetchSessions(FetchSessionsCallback callback) {
    sdk.MessagingService_fetchSessions(Receive<FetchSessionsCallback>, Keep(callback));
}
// Takes a sessionKey like those in the ConnectedSession records that FetchSessions delivers.
void LogoutSession(const std::string& sessionKey, GenericCallback callback) {
    sdk.MessagingService_logoutSession(sessionKey.c_str(), Receive<GenericCallback>, Keep(callback));
}

}  // namespace KestrelBridge_MessagingService
}  // namespace Tallow
