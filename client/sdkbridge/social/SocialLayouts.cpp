#include <cstddef>

#include "sdk/kestrel_api.h"

// Checks that a record still has the layout with which the native libraries were built: the size, and the
// offset of one field.
#define SOCIAL_LAYOUT(Record, size, field, offset) \
    static_assert(sizeof(Record) == size && offsetof(Record, field) == offset)

SOCIAL_LAYOUT(NativeGroupUser, 40, timestamp, 24);
SOCIAL_LAYOUT(KestrelBridge_GroupsGroupUserArray, 16, users, 8);
SOCIAL_LAYOUT(KestrelBridge_GroupsGroupRoleImpl, 56, obsoleted, 48);
SOCIAL_LAYOUT(KestrelBridge_GroupsGroupRoleArray, 16, roles, 8);
SOCIAL_LAYOUT(KestrelBridge_GroupsGroupDetailsImpl, 128, attributes, 48);
SOCIAL_LAYOUT(KestrelBridge_GroupsGroupDetailsImpl, 128, canUserRequestMembership, 92);
SOCIAL_LAYOUT(KestrelBridge_GroupsGroupDetailsImpl, 128, totalSearchFriendsCount, 112);
SOCIAL_LAYOUT(NativeGroupSearchRequest, 72, excludeFull, 25);
SOCIAL_LAYOUT(NativeGroupSearchRequest, 72, maxMemberCount, 68);
SOCIAL_LAYOUT(NativeGroupCreateParams, 64, canUserRequestMembership, 36);
SOCIAL_LAYOUT(KestrelBridge_NativeGroupRecommendationsRequest, 56, minScore, 48);
SOCIAL_LAYOUT(NativeGroupMemberRecommendationsRequest, 24, recommendationModel, 16);
SOCIAL_LAYOUT(NativeValidateGroupNameRequest, 24, validationChoice, 16);
SOCIAL_LAYOUT(NativeGroupNotification, 56, type, 48);
SOCIAL_LAYOUT(NativeFriendsNotification, 32, type, 24);
SOCIAL_LAYOUT(NativeConsolidatedFriend, 64, shareable, 48);
SOCIAL_LAYOUT(KestrelBridge_KestrelConsolidatedFriendArray, 16, Friends, 8);
SOCIAL_LAYOUT(NativeChatInvitation, 24, memberArray, 16);
SOCIAL_LAYOUT(NativeSessionNotification, 48, connectedSession, 24);
SOCIAL_LAYOUT(BridgeMessagingNotificationListener, 24, data, 16);
SOCIAL_LAYOUT(MutedUserImpl, 24, mutedByLength, 16);
SOCIAL_LAYOUT(ChannelDetailsImpl, 24, mutedUsersLength, 16);
SOCIAL_LAYOUT(NativeMessageHistoryRequest, 32, timestamp, 8);
SOCIAL_LAYOUT(NativeFetchMembersRequest, 8, count, 4);
SOCIAL_LAYOUT(NativeFetchMembersResponse, 16, memberArray, 8);
SOCIAL_LAYOUT(StickyMessageInfoImpl, 40, stickyTimestamp, 32);
SOCIAL_LAYOUT(KestrelBridge_StickyMessageInfoArray, 16, StickyMessageInfos, 8);
SOCIAL_LAYOUT(BridgeChannelListener, 16, data, 8);
SOCIAL_LAYOUT(NativeWorldChatAssignRequest, 16, shardIndex, 8);
SOCIAL_LAYOUT(NativeWorldChatAssignResponse, 32, shardIndex, 16);
SOCIAL_LAYOUT(KestrelBridge_MessagingConfig, 20, maxDailyShardSwitchCount, 16);
SOCIAL_LAYOUT(KestrelBridge_Shard, 8, size, 4);
SOCIAL_LAYOUT(KestrelBridge_ShardArray, 16, Shards, 8);
SOCIAL_LAYOUT(NativeModerationRoleDetails, 16, rolesLength, 8);
SOCIAL_LAYOUT(KestrelBridge_ModerationRoleDetailsArray, 16, Details, 8);
SOCIAL_LAYOUT(NativeMessagingPreference, 16, language, 8);
SOCIAL_LAYOUT(KestrelBridge_MessagingServerConfig, 8, rateLimitConfig.typingEventLimit, 4);
SOCIAL_LAYOUT(KestrelBridge_ConnectedSessionArray, 16, Sessions, 8);
SOCIAL_LAYOUT(NativePresenceUpdate, 24, timestamp, 16);

#undef SOCIAL_LAYOUT
