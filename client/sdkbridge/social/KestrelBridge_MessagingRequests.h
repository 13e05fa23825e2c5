#pragma once

#include "client/sdkbridge/social/KestrelBridge_MessagingService.h"
#include "sdk/kestrel_api.h"

// Sends chat requests that the server answers once: for direct chats, the world chat, translation, limits and
// sessions.
namespace Tallow::KestrelBridge_MessagingService {

struct WorldChatAssignRequest {
    std::string worldChatName;
    int32_t shardIndex = -1;  // -1 asks for any shard
};

struct WorldChatAssignResponse {
    int32_t remainingDailyShardSwitchCount = 0;
    ChannelHandle channel;
    int32_t shardIndex = 0;
    std::string worldChatName;
};

using MessagingConfig = KestrelBridge_MessagingConfig;
using Shard = KestrelBridge_Shard;
using ServerConfig = KestrelBridge_MessagingServerConfig;

enum class ModerationRole : int32_t { VOLUNTEER, EMPLOYEE };

struct ModerationRoleDetails {
    std::vector<ModerationRole> roles;
};

struct Preference {
    bool autoTranslate = false;
    std::string language;
};

template <class... Values>
using Answer = Larkhill::Callback<const Values&..., const KestrelErrorHandle&>;
using GenericCallback = Answer<>;
using WorldChatAssignCallback = Answer<WorldChatAssignResponse>;
using WorldChatConfigCallback = Answer<MessagingConfig>;
// The callback gets the startIndex, the count and the worldName of the request, then the shards, the number
// of all shards, and the error.
using FetchShardsCallback = Answer<int32_t, int32_t, std::string, std::vector<Shard>, int32_t>;
using ModerationRolesCallback = Answer<std::vector<ModerationRoleDetails>>;
using PreferenceCallback = Answer<Preference>;
using ServerConfigCallback = Answer<ServerConfig>;
using FetchSessionsCallback = Answer<std::vector<ConnectedSession>>;

void InitiateChat(const std::vector<std::string>& userIds, GenericCallback callback);
void SendMessage(const MessageHandle& message, GenericCallback callback);
void AssignWorldChat(const WorldChatAssignRequest& request, WorldChatAssignCallback callback);
void FetchWorldChatConfig(WorldChatConfigCallback callback);
void FetchWorldChatShards(const std::string& worldName, int32_t startIndex, int32_t count,
                          FetchShardsCallback callback);
void FetchModerationRoles(ModerationRolesCallback callback);
void SetAutoTranslate(bool autoTranslate, const std::string& language, GenericCallback callback);
void FetchPreferences(PreferenceCallback callback);
void FetchServerConfig(ServerConfigCallback callback);
void FetchSessions(FetchSessionsCallback callback);
void LogoutSession(const std::string& sessionKey, GenericCallback callback);

}  // namespace Tallow::KestrelBridge_MessagingService
