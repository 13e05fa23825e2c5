/* The C interface of the mobile SDK, for both of its sides: the client's bridge and the stand-in.
 *
 * Who frees what, always with free():
 *   - A `const char*` is only lent, until the call or callback ends. The caller frees a `char*` result.
 *   - The SDK frees a map, a `char**` or a KestrelBridge_Data that is passed to it.
 *   - A callback frees the arrays that it gets, but not the strings in them.
 *   - Each pointer to a native object that the SDK returns is a new reference: dispose of it once.
 *
 * Callbacks are called on any thread, with the callback data as their last argument.
 *
 * If KESTREL_ENTRY(library, result, name, arguments) is defined, this file expands it for each entry. */

#ifndef KESTREL_API_H
#define KESTREL_API_H

#include <stdint.h>

typedef int32_t KestrelFlag32; /* a boolean argument */
typedef uint8_t KestrelFlag8;  /* a boolean result */

typedef struct KestrelNativeError KestrelNativeError;
typedef struct KestrelNativeNotificationListener KestrelNativeNotificationListener;
typedef struct KestrelNativeRequest KestrelNativeRequest; /* identifies a request; never disposed of */

typedef struct {
    int32_t length;
    char** keys;
    char** values;
} KestrelBridge_Map;

typedef struct {
    int32_t length;
    uint8_t* bytes;
} KestrelBridge_Data;

typedef struct {
    char* anonymousPlayerKey;
    char* personaId;
    char* pidId;
    char* name;
    char* displayName;
    char* nickName;
    char* namespaceName;
    KestrelFlag32 isVisible;
    char* status;
    char* statusReasonCode;
    char* privacyLevel;
    char* dateCreated;
    char* lastAuthenticated;
    char* personaProperties; /* JSON; the receiver frees it, even in a callback */
} UnmanagedKeystonePersona;

typedef void (*KestrelDataCallback)(void* data);
typedef void (*KestrelLogCallback)(int32_t level, const char* title, const char* message, void* data);
typedef void (*KestrelNotificationCallback)(const char* name, const char* userDataJson, void* data);
typedef void (*KestrelPushCallback)(int32_t statusCode, const char* text, void* data);
typedef void (*KestrelFlagCallback)(KestrelFlag8 flag, KestrelNativeError* error, void* data);
typedef void (*KestrelTextCallback)(const char* text, KestrelNativeError* error, void* data);

/* ---- Groups, friends and chat */

typedef struct KestrelNativeGroup KestrelNativeGroup;
typedef struct KestrelNativeFriend KestrelNativeFriend;
typedef struct KestrelNativeChannel KestrelNativeChannel;
typedef struct KestrelNativeMessage KestrelNativeMessage;
typedef struct KestrelNativeSocialListener KestrelNativeSocialListener;

/* clang-format off */
typedef struct { char *userId, *invitedBy, *keelholdId; int64_t timestamp; char* role; } NativeGroupUser;
typedef struct { int32_t size; NativeGroupUser* users; } KestrelBridge_GroupsGroupUserArray;

/* If a role is passed to the SDK, the SDK frees its activities, but not its other strings. */
typedef struct {
    char *maxICanBan, *maxICanKick, *maxICanPromote, *maxICanDemote, *name;
    char** activities;
    KestrelFlag8 obsoleted;
} KestrelBridge_GroupsGroupRoleImpl;
typedef struct { int32_t size; KestrelBridge_GroupsGroupRoleImpl* roles; } KestrelBridge_GroupsGroupRoleArray;

typedef struct {
    int64_t creator, dateCreated, size, maxSize, lastAccessDate;
    char* groupTypeId;
    KestrelBridge_Map attributes;
    KestrelBridge_GroupsGroupRoleArray rolesArray;
    KestrelFlag8 hasOverriddenJoinOptions, isFreeJoin, canInviteToJoin, isPasswordProtected, canUserRequestMembership;
    char *shortName, *inviteURLKey;
    int32_t totalSearchFriendsCount;
    char** searchFriendsList;
} KestrelBridge_GroupsGroupDetailsImpl;

typedef struct {
    int32_t mode, searchCondition;
    const char *typeId, *name;
    KestrelFlag8 includeReasons, excludeFull;
    const char* sortByAttributeName;
    KestrelFlag8 sortAscending;
    char** attributeFilters;
    KestrelFlag32 hasMinMemberCount;
    uint32_t minMemberCount;
    KestrelFlag32 hasMaxMemberCount;
    uint32_t maxMemberCount;
} NativeGroupSearchRequest;

typedef struct {
    const char *name, *shortName, *groupType, *password;
    KestrelFlag8 joinOptionsProvided, isFreeJoin, canInviteToJoin, isPasswordProtected, canUserRequestMembership;
    KestrelBridge_Map attributes;
} NativeGroupCreateParams;

typedef struct {
    const char *groupTypeId, *mode, *orderBy, *orderDir, *recommendationModel, *attributes;
    float minScore;
} KestrelBridge_NativeGroupRecommendationsRequest;
typedef struct { const char *groupId, *groupTypeId, *recommendationModel; } NativeGroupMemberRecommendationsRequest;
typedef struct { const char *groupTypeId, *validationString; int32_t validationChoice; } NativeValidateGroupNameRequest;

typedef struct {
    const char *fromPersonaId, *fromDisplayName, *fromNickName, *groupId, *groupDisplayName, *newRole;
    int32_t type;
} NativeGroupNotification;
typedef struct { const char *fromPersonaId, *fromDisplayName, *fromNickName; int32_t type; } NativeFriendsNotification;

typedef struct {
    char *displayName, *nickName, *personaId, *userId, *extRef, *avatarURL;
    KestrelFlag32 shareable;
    char* platform;
} NativeConsolidatedFriend;
typedef struct { int32_t Size; NativeConsolidatedFriend* Friends; } KestrelBridge_KestrelConsolidatedFriendArray;

typedef struct { KestrelNativeChannel* channelWrapper; const char* fromUserId; char** memberArray; } NativeChatInvitation;
typedef struct { char *sessionKey, *clientVersion, *timestamp; } NativeConnectedSessions;
typedef struct {
    int32_t type;
    const char* message;
    int32_t sessionLimitRemaining;
    NativeConnectedSessions connectedSession;
} NativeSessionNotification;

typedef struct { char* userId; int32_t* mutedBy; intptr_t mutedByLength; } MutedUserImpl;
typedef struct { KestrelNativeChannel* channel; MutedUserImpl* mutedUsers; intptr_t mutedUsersLength; } ChannelDetailsImpl;
typedef struct { int32_t count; const char *timestamp, *primaryFilterType, *secondaryFilterType; } NativeMessageHistoryRequest;
typedef struct { int32_t startIndex, count; } NativeFetchMembersRequest;
typedef struct { int32_t totalMemberCount, startIndex; char** memberArray; } NativeFetchMembersResponse;
typedef struct {
    KestrelNativeMessage* message;
    char *stickyAuthorPersonaId, *stickyAuthorDisplayName, *stickyAuthorNickName, *stickyTimestamp;
} StickyMessageInfoImpl;
typedef struct { int32_t Size; StickyMessageInfoImpl* StickyMessageInfos; } KestrelBridge_StickyMessageInfoArray;

typedef void (*KestrelOutcomeCallback)(KestrelNativeError*, void* data);
typedef void (*KestrelGroupCallback)(KestrelNativeGroup*, KestrelNativeError*, void* data);
typedef void (*KestrelGroupsCallback)(int32_t start, int32_t count, KestrelNativeGroup**, KestrelNativeError*, void* data);
typedef void (*KestrelGroupTextCallback)(KestrelNativeGroup*, const char* text, KestrelNativeError*, void* data);
typedef void (*KestrelGroupTextsCallback)(KestrelNativeGroup*, char** userIds, KestrelNativeError*, void* data);
typedef void (*KestrelGroupUsersCallback)(KestrelNativeGroup*, int32_t start, int32_t count, KestrelBridge_GroupsGroupUserArray, KestrelNativeError*, void* data);
typedef void (*KestrelGroupRolesCallback)(KestrelNativeGroup*, const char* defaultRole, KestrelBridge_GroupsGroupRoleArray, KestrelNativeError*, void* data);
typedef void (*KestrelJoinCallback)(KestrelNativeGroup*, const char* userId, int32_t result, KestrelNativeError*, void* data);
typedef void (*KestrelJoinOptionsCallback)(KestrelNativeGroup*, KestrelFlag8 isFree, KestrelFlag8 canInvite, KestrelFlag8 hasPassword, KestrelFlag8 canRequest, KestrelNativeError*, void* data);
typedef void (*KestrelValidateNameCallback)(KestrelFlag32 isValid, const char* json, KestrelNativeError*, void* data);
typedef void (*KestrelFriendsCallback)(int32_t start, int32_t count, int32_t total, KestrelNativeFriend**, KestrelNativeError*, void* data);
typedef void (*KestrelConsolidatedFriendsCallback)(KestrelBridge_KestrelConsolidatedFriendArray, KestrelNativeError*, void* data);
typedef void (*KestrelChannelsCallback)(KestrelNativeChannel**, KestrelNativeError*, void* data);
typedef void (*KestrelChannelDetailsCallback)(ChannelDetailsImpl, KestrelNativeError*, void* data);
typedef void (*KestrelChannelTextCallback)(KestrelNativeChannel*, const char* userId, KestrelNativeError*, void* data);
typedef void (*KestrelChannelTextsCallback)(KestrelNativeChannel*, char** userIds, KestrelNativeError*, void* data);
typedef void (*KestrelChannelMembersCallback)(KestrelNativeChannel*, NativeFetchMembersResponse, KestrelNativeError*, void* data);
typedef void (*KestrelMessagesCallback)(KestrelNativeChannel*, KestrelNativeMessage**, KestrelNativeError*, void* data);
typedef void (*KestrelSentCallback)(KestrelNativeChannel*, KestrelNativeMessage*, KestrelNativeError*, void* data);
typedef void (*KestrelStuckCallback)(KestrelNativeChannel*, KestrelNativeMessage*, int32_t index, KestrelNativeError*, void* data);
typedef void (*KestrelUnstuckCallback)(KestrelNativeChannel*, int32_t index, KestrelNativeError*, void* data);
typedef void (*KestrelStickyMessagesCallback)(KestrelNativeChannel*, KestrelBridge_StickyMessageInfoArray, KestrelNativeError*, void* data);
typedef void (*KestrelDisconnectedCallback)(int32_t reason, void* data);
typedef void (*KestrelGroupNotificationCallback)(NativeGroupNotification, void* data);
typedef void (*KestrelFriendsNotificationCallback)(NativeFriendsNotification, void* data);
typedef void (*KestrelChatInvitationCallback)(NativeChatInvitation, void* data);
typedef void (*KestrelSessionNotificationCallback)(NativeSessionNotification, void* data);
typedef void (*KestrelMessageCallback)(KestrelNativeMessage*, void* data);
typedef void (*KestrelChannelMessageCallback)(KestrelNativeChannel*, KestrelNativeMessage*, void* data);

typedef struct { KestrelOutcomeCallback onConnectionError; KestrelDisconnectedCallback onDisconnected; void* data; } BridgeMessagingNotificationListener;
typedef struct { KestrelChannelMessageCallback onMessageReceived; void* data; } BridgeChannelListener;
/* clang-format on */

/* Purchases */
typedef struct KestrelNativeTransaction KestrelNativeTransaction;
typedef struct KestrelNativeCatalogItem KestrelNativeCatalogItem;
typedef void (*KestrelTransactionCallback)(KestrelNativeTransaction* transaction, void* data);
typedef void (*KestrelMtxCompletionCallback)(KestrelNativeError* error, void* data);
typedef void (*KestrelPromotedItemsCallback)(char** skus, KestrelNativeError* error, void* data);
typedef void (*KestrelPromotionVisibilityCallback)(int32_t visibility, KestrelNativeError* error, void* data);
typedef int32_t (*KestrelPromotedPaymentCallback)(const char* sku, void* data);

typedef struct KestrelNativeStatusListener KestrelNativeStatusListener;
typedef struct KestrelNativeStateListener KestrelNativeStateListener;
typedef struct KestrelNativePersonaConflict KestrelNativePersonaConflict;
typedef struct KestrelNativeAuthCodeRequest KestrelNativeAuthCodeRequest; /* valid until answered */

typedef struct {
    int32_t status;
    KestrelFlag8 hasPersonaConflict;
    KestrelFlag8 hasPersonaIdChanged;
    KestrelNativeError* error;
} StatusInfoImpl;

typedef struct {
    int32_t Size;
    UnmanagedKeystonePersona* Personas;
} UnmanagedKeystonePersonaArray;

typedef struct {
    int32_t length;
    char** keys; /* ends with a null */
    UnmanagedKeystonePersona* values;
} PersonaMap;

typedef struct {
    const char* searchFilter; /* JSON */
    uint32_t pageNumber;
    uint32_t pageSize;
} KestrelBridge_NativeKeystonePersonaSearchRequest;

typedef void (*KestrelStatusCallback)(StatusInfoImpl status, void* data);
typedef void (*KestrelPersonaCallback)(UnmanagedKeystonePersona persona, KestrelNativeError* error,
                                       void* data);
typedef void (*KestrelPersonaMapCallback)(PersonaMap personas, KestrelNativeError* error, void* data);
typedef void (*KestrelPersonaListCallback)(UnmanagedKeystonePersonaArray personas, KestrelNativeError* error,
                                           void* data);
typedef void (*KestrelPersonaLinksCallback)(char** personaIds, KestrelNativeError* error, void* data);
typedef void (*KestrelPersonaConflictCallback)(KestrelNativePersonaConflict* conflict, void* data);
typedef void (*KestrelLoginStateCallback)(int32_t state, void* data);
typedef void (*KestrelLoginCallback)(KestrelNativeError* error, void* data);
typedef void (*KestrelAuthCodeCallback)(const char* serverClientId, KestrelNativeAuthCodeRequest* request,
                                        void* data);

/* Configures the stand-in before each boot, in place of the SDK's own configuration. */
typedef struct {
    const char* folder; /* where the stand-in saves its files */
    const char* contentFolder;
    const char* bundleId;
    const char* applicationName;
    const char* applicationVersion;
    const char* contentServerUrl;
    const char* deviceUserId;
    int64_t (*unixMicroseconds)(void);
    void (*endProcess)(void);
    void (*replaceDeviceUserId)(const char* userId); /* called within resolveConflict; may be null */
} KestrelStartInfo;

/* Live-ops messages */
typedef struct KestrelNativeLagoonTrigger KestrelNativeLagoonTrigger;
typedef struct KestrelNativeLagoonAction KestrelNativeLagoonAction;

typedef struct {
    uint32_t width;
    uint32_t height;
} KestrelAssetResolution;

typedef void (*KestrelLagoonTriggerCallback)(KestrelNativeLagoonTrigger*, KestrelNativeError*, void* data);
typedef void (*KestrelLagoonLoadCallback)(KestrelNativeLagoonAction*, KestrelNativeError*, void* data);
typedef void (*KestrelLagoonRunCallback)(KestrelNativeLagoonAction*, int32_t event, KestrelNativeError*,
                                         void* data);
/* The only callback whose data is not its last argument. */
typedef void (*KestrelLagoonProviderCallback)(KestrelNativeLagoonAction*, void* data,
                                              KestrelNativeRequest* token);

/* World chat, sessions and presence */
/* clang-format off */
typedef struct { const char* worldChatName; int32_t shardIndex; } NativeWorldChatAssignRequest;
typedef struct { int32_t remainingDailyShardSwitchCount; KestrelNativeChannel* channelWrapper; int32_t shardIndex; char* worldChatName; } NativeWorldChatAssignResponse;
typedef struct { int32_t remainingDailyShardSwitchCount, maxShards, maxShardSize, maxWorldNamesPerGame, maxDailyShardSwitchCount; } KestrelBridge_MessagingConfig;
typedef struct { int32_t index, size; } KestrelBridge_Shard;
typedef struct { int32_t Size; KestrelBridge_Shard* Shards; } KestrelBridge_ShardArray;
typedef struct { int32_t* roles; intptr_t rolesLength; } NativeModerationRoleDetails;
typedef struct { int32_t Size; NativeModerationRoleDetails* Details; } KestrelBridge_ModerationRoleDetailsArray;
typedef struct { KestrelFlag32 autoTranslate; char* language; } NativeMessagingPreference;
typedef struct { struct { float channelUpdateLimit, typingEventLimit; } rateLimitConfig; } KestrelBridge_MessagingServerConfig;
typedef struct { int32_t Size; NativeConnectedSessions* Sessions; } KestrelBridge_ConnectedSessionArray;
typedef struct { char *personaId, *status; int64_t timestamp; } NativePresenceUpdate;

typedef void (*KestrelWorldChatAssignCallback)(NativeWorldChatAssignResponse, KestrelNativeError*, void* data);
typedef void (*KestrelWorldChatConfigCallback)(KestrelBridge_MessagingConfig, KestrelNativeError*, void* data);
typedef void (*KestrelShardsCallback)(int32_t start, int32_t count, const char* worldName, KestrelBridge_ShardArray, int32_t total, KestrelNativeError*, void* data);
typedef void (*KestrelModerationRolesCallback)(KestrelBridge_ModerationRoleDetailsArray, KestrelNativeError*, void* data);
typedef void (*KestrelPreferenceCallback)(NativeMessagingPreference, KestrelNativeError*, void* data);
typedef void (*KestrelServerConfigCallback)(KestrelBridge_MessagingServerConfig, KestrelNativeError*, void* data);
typedef void (*KestrelSessionsCallback)(KestrelBridge_ConnectedSessionArray, KestrelNativeError*, void* data);
typedef void (*KestrelPresenceStatusCallback)(NativePresenceUpdate, void* data);
typedef void (*KestrelPresenceErrorCallback)(KestrelNativeError*, const char* text, void* data);
/* clang-format on */

/* Stores, tracking, sharing and HTTP */
typedef struct KestrelNativeStore KestrelNativeStore;
typedef struct KestrelNativeOperationalEvent KestrelNativeOperationalEvent;
typedef struct KestrelNativeAttributionListener KestrelNativeAttributionListener;
typedef struct KestrelNativeConnection KestrelNativeConnection;
typedef struct KestrelNativeHttpRequest KestrelNativeHttpRequest;
typedef struct KestrelNativeHttpResponse KestrelNativeHttpResponse;
typedef struct KestrelNativeCorvaneConnection KestrelNativeCorvaneConnection;
typedef struct KestrelNativeCorvaneRequest KestrelNativeCorvaneRequest;
typedef struct KestrelNativeCorvaneResponse KestrelNativeCorvaneResponse;

typedef void (*KestrelTrackerCallback)(int32_t fnType, const char* text, void* data);
typedef void (*KestrelAttributionCallback)(const char* attributionData, void* data);
typedef void (*KestrelConnectionCallback)(KestrelNativeConnection*, void* data);
typedef void (*KestrelCorvaneConnectionCallback)(KestrelNativeCorvaneConnection*, void* data);
typedef void (*KestrelCorvanePreparingCallback)(KestrelNativeCorvaneRequest*, void* data);

#define KESTREL_EXPORT __attribute__((visibility("default")))

#ifdef __cplusplus
extern "C" {
#endif
KESTREL_EXPORT void Kestrel_Start(const KestrelStartInfo* info);
/* Finds an entry by its full name, such as "KestrelBridge_Error_getCode". Null if the library has none. */
KESTREL_EXPORT void* Kestrel_FindEntry(const char* library, const char* name);
#ifdef __cplusplus
}
#endif

#define CINTERFACE_LIB_NAME "KestrelCInterface"
#define BASE2_LIB_NAME "KestrelCInterfaceBase2"
#define MESSAGING_LIB_NAME "KestrelCInterfaceMessaging"
#define KEYSTONE_LIB_NAME "KestrelCInterfaceKeystone2"
#define SOCIALCONNECTOR_LIB_NAME "KestrelCInterfaceSocialConnector"
#define FRIENDS_LIB_NAME "KestrelCInterfaceFriends2"
#define LAGOON_LIB_NAME "KestrelCInterfaceLagoon"
#define FACEBOOK_LIB_NAME "KestrelCInterfaceFacebook2"
#define TRACKING_LIB_NAME "KestrelCInterfaceTracking2"
#define GOOGLE_LIB_NAME "KestrelCInterfaceGoogle"
#define APPLE_LIB_NAME "KestrelCInterfaceApple"

#endif

#ifdef KESTREL_ENTRY
/* clang-format off */

/* The lifetime of callback data */
KESTREL_ENTRY(CINTERFACE, void, setInvalidateCallback, (KestrelDataCallback))
KESTREL_ENTRY(CINTERFACE, void, setDisposeCallbackOnMainThread, (KestrelDataCallback))
KESTREL_ENTRY(CINTERFACE, void, notifyApplicationQuit, (void))

/* Errors */
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, Error_Error, (int32_t code, const char* reason))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, Error_ErrorWithCause, (int32_t code, const char* reason, KestrelNativeError* cause))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, Error_ErrorWithDomain, (int32_t code, const char* reason, KestrelNativeError* cause, const char* domain))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, Error_isNull, (KestrelNativeError*))
KESTREL_ENTRY(CINTERFACE, int32_t, Error_getCode, (KestrelNativeError*))
KESTREL_ENTRY(CINTERFACE, char*, Error_getReason, (KestrelNativeError*))
KESTREL_ENTRY(CINTERFACE, char*, Error_getDomain, (KestrelNativeError*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, Error_getCause, (KestrelNativeError*))
KESTREL_ENTRY(CINTERFACE, void, Error_Dispose, (KestrelNativeError*))

/* The SDK as a whole */
KESTREL_ENTRY(CINTERFACE, void, Base_setupKestrel, (void))
KESTREL_ENTRY(CINTERFACE, void, Base_teardownKestrel, (void))
KESTREL_ENTRY(CINTERFACE, char**, Base_getComponentList, (void))
KESTREL_ENTRY(CINTERFACE, int32_t, Base_getConfiguration, (void))
KESTREL_ENTRY(CINTERFACE, char*, Base_configurationToName, (int32_t configuration))
KESTREL_ENTRY(CINTERFACE, int32_t, Base_configurationFromName, (const char* name))
KESTREL_ENTRY(CINTERFACE, char*, Base_getSdkVersion, (void))
KESTREL_ENTRY(CINTERFACE, char*, Base_getReleaseVersion, (void))

/* The log */
KESTREL_ENTRY(CINTERFACE, void, Log_writeWithTitle, (int32_t level, const char* titleOrNull, const char* message))
KESTREL_ENTRY(CINTERFACE, void, Log_setThreshold, (int32_t level))
KESTREL_ENTRY(CINTERFACE, int32_t, Log_getThresholdLevel, (void))
KESTREL_ENTRY(CINTERFACE, char*, Log_getLogFilePath, (void))
KESTREL_ENTRY(CINTERFACE, void, Log_Set_Callback, (KestrelLogCallback, void* data))

/* The application and its device */
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getApplicationBundleId, (void))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getApplicationName, (void))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getApplicationVersion, (void))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getApplicationLanguageCode, (void))
KESTREL_ENTRY(CINTERFACE, void, ApplicationEnvironment_setApplicationLanguageCode, (const char* code))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getDocumentPath, (void))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getCachePath, (void))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getTempPath, (void))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getCarrier, (void))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getDeviceString, (void))
KESTREL_ENTRY(CINTERFACE, int32_t, ApplicationEnvironment_getAgeCompliance, (void))
KESTREL_ENTRY(CINTERFACE, void, ApplicationEnvironment_refreshAgeCompliance, (void))
KESTREL_ENTRY(CINTERFACE, KestrelBridge_Map, ApplicationEnvironment_getPlayerIdMap, (void))
KESTREL_ENTRY(CINTERFACE, void, ApplicationEnvironment_setPlayerId, (const char* key, const char* playerId))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getGameSpecifiedPlayerId, (void))
KESTREL_ENTRY(CINTERFACE, void, ApplicationEnvironment_setGameSpecifiedPlayerId, (const char* playerId))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, ApplicationEnvironment_getIadAttribution, (void))
KESTREL_ENTRY(CINTERFACE, char*, ApplicationEnvironment_getParameter, (const char* key))

/* The SDK's servers */
KESTREL_ENTRY(CINTERFACE, char*, CorvaneEnvironment_getVantorDeviceId, (void))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneEnvironment_getCorvaneId, (void))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneEnvironment_getSellId, (void))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneEnvironment_getProductId, (void))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneEnvironment_getVantorHardwareId, (void))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, CorvaneEnvironment_setServerUrl, (const char* key, const char* url))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneEnvironment_getServerUrlWithKey, (const char* key))
KESTREL_ENTRY(CINTERFACE, int32_t, CorvaneEnvironment_getLatestAppVersionCheckResult, (void))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, CorvaneEnvironment_isDataAvailable, (void))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, CorvaneEnvironment_isUpdateInProgress, (void))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, CorvaneEnvironment_checkAndInitiateCorvaneEnvironmentUpdate, (void))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneIdManager_getCorvaneId, (void))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneIdManager_getAnonymousCorvaneId, (void))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, CorvaneIdManager_login, (const char* corvaneId, const char* authenticator))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, CorvaneIdManager_logout, (const char* authenticator))

/* A group */
KESTREL_ENTRY(MESSAGING, void, GroupsGroup_Dispose, (KestrelNativeGroup*))
KESTREL_ENTRY(MESSAGING, char*, Group_getGroupId, (KestrelNativeGroup*))
KESTREL_ENTRY(MESSAGING, char*, Group_getGroupName, (KestrelNativeGroup*))
KESTREL_ENTRY(MESSAGING, char*, Group_getRole, (KestrelNativeGroup*))
KESTREL_ENTRY(MESSAGING, KestrelBridge_GroupsGroupDetailsImpl, DetailedGroup_getDetails, (KestrelNativeGroup*))
KESTREL_ENTRY(MESSAGING, void, Group_fetchDetails, (KestrelNativeGroup*, KestrelGroupCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_fetchJoinOptions, (KestrelNativeGroup*, KestrelJoinOptionsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_fetchMembers, (KestrelNativeGroup*, int32_t start, int32_t count, KestrelGroupUsersCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_fetchMembersWithDetails, (KestrelNativeGroup*, int32_t start, int32_t count, KestrelGroupUsersCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_join, (KestrelNativeGroup*, const char* password, const char* inviteUrlKey, KestrelJoinCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_leave, (KestrelNativeGroup*, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_addUser, (KestrelNativeGroup*, const char* userId, const char* password, KestrelJoinCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_removeUser, (KestrelNativeGroup*, const char* userId, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_inviteUser, (KestrelNativeGroup*, const char* userId, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_inviteUsers, (KestrelNativeGroup*, char** userIds, KestrelGroupTextsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_fetchInvitations, (KestrelNativeGroup*, int32_t start, int32_t count, KestrelGroupUsersCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_cancelInvitation, (KestrelNativeGroup*, const char* userId, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_fetchJoinRequests, (KestrelNativeGroup*, int32_t start, int32_t count, KestrelGroupUsersCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_approveJoinRequest, (KestrelNativeGroup*, const char* userId, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_denyJoinRequest, (KestrelNativeGroup*, const char* userId, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_cancelJoinRequest, (KestrelNativeGroup*, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_fetchBannedUsers, (KestrelNativeGroup*, int32_t start, int32_t count, KestrelGroupUsersCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_banUser, (KestrelNativeGroup*, const char* userId, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_unbanUser, (KestrelNativeGroup*, const char* userId, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_remove, (KestrelNativeGroup*, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_setAttribute, (KestrelNativeGroup*, const char* key, const char* value, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_setAttributes, (KestrelNativeGroup*, KestrelBridge_Map, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_updateJoinOptions, (KestrelNativeGroup*, KestrelFlag32 isFree, KestrelFlag32 canInvite, KestrelFlag32 hasPassword, KestrelFlag32 canRequest, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_updateName, (KestrelNativeGroup*, const char* name, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_updateShortName, (KestrelNativeGroup*, const char* name, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_updatePassword, (KestrelNativeGroup*, const char* password, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_generateJoinURL, (KestrelNativeGroup*, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_fetchJoinURL, (KestrelNativeGroup*, KestrelGroupTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_fetchRoles, (KestrelNativeGroup*, KestrelGroupRolesCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_updateDefaultRole, (KestrelNativeGroup*, const char* role, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_addRole, (KestrelNativeGroup*, KestrelBridge_GroupsGroupRoleImpl, const char* afterRole, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_updateRole, (KestrelNativeGroup*, KestrelBridge_GroupsGroupRoleImpl, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, Group_updateUserRole, (KestrelNativeGroup*, const char* userId, const char* role, KestrelFlag32 allowDemotion, KestrelOutcomeCallback, void* data))

/* Finding and founding groups */
KESTREL_ENTRY(MESSAGING, void, GroupService_fetchGroupById, (const char* groupId, KestrelGroupCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_fetchUserGroups, (const char* typeId, int32_t start, int32_t count, KestrelGroupsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_fetchUserInvitations, (int32_t start, int32_t count, KestrelGroupsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_fetchUserJoinRequests, (int32_t start, int32_t count, KestrelGroupsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_searchGroup, (NativeGroupSearchRequest, int32_t start, int32_t count, KestrelGroupsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_createGroup, (const char* name, const char* shortName, const char* typeId, const char* password, KestrelGroupCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_createGroupWithParams, (NativeGroupCreateParams, KestrelGroupCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_fetchGroupRecommendations, (KestrelBridge_NativeGroupRecommendationsRequest, KestrelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_hideGroupRecommendation, (const char* groupId, KestrelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_fetchGroupMemberRecommendations, (NativeGroupMemberRecommendationsRequest, KestrelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupService_validateGroupName, (NativeValidateGroupNameRequest, KestrelValidateNameCallback, void* data))

/* Notices about groups */
KESTREL_ENTRY(MESSAGING, void, GroupNotificationService_connect, (KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupNotificationService_disconnect, (void))
KESTREL_ENTRY(MESSAGING, void, GroupNotificationService_attach, (void))
KESTREL_ENTRY(MESSAGING, void, GroupNotificationService_detach, (void))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, GroupNotificationService_addGroupNotificationListener, (KestrelGroupNotificationCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupNotificationService_removeGroupNotificationListener, (KestrelNativeSocialListener*))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, GroupNotificationService_addGroupDisconnectedListener, (KestrelDisconnectedCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, GroupNotificationService_removeGroupDisconnectedListener, (KestrelNativeSocialListener*))

/* Notices about friends */
KESTREL_ENTRY(FRIENDS, void, FriendsNotificationService_connect, (KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsNotificationService_disconnect, (void))
KESTREL_ENTRY(FRIENDS, void, FriendsNotificationService_attach, (void))
KESTREL_ENTRY(FRIENDS, void, FriendsNotificationService_detach, (void))
KESTREL_ENTRY(FRIENDS, KestrelNativeSocialListener*, FriendsNotificationService_addFriendsNotificationListener, (KestrelFriendsNotificationCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsNotificationService_removeFriendsNotificationListener, (KestrelNativeSocialListener*))
KESTREL_ENTRY(FRIENDS, KestrelNativeSocialListener*, FriendsNotificationService_addFriendsDisconnectedListener, (KestrelDisconnectedCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsNotificationService_removeFriendsDisconnectedListener, (KestrelNativeSocialListener*))

/* Friends */
KESTREL_ENTRY(FRIENDS, void, FriendsUser_dispose, (KestrelNativeFriend*))
KESTREL_ENTRY(FRIENDS, char*, FriendsUser_getUserId, (KestrelNativeFriend*))
KESTREL_ENTRY(FRIENDS, char*, FriendsUser_getDisplayName, (KestrelNativeFriend*))
KESTREL_ENTRY(FRIENDS, char*, FriendsUser_getNickName, (KestrelNativeFriend*))
KESTREL_ENTRY(FRIENDS, void, FriendsService_fetchConsolidatedFriendList, (char** platforms, KestrelConsolidatedFriendsCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_fetchFriendList, (int32_t start, int32_t count, KestrelFlag32 withNames, KestrelFriendsCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_fetchInboundInvitations, (int32_t start, int32_t count, KestrelFlag32 withNames, KestrelFriendsCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_fetchOutboundInvitations, (int32_t start, int32_t count, KestrelFlag32 withNames, KestrelFriendsCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_fetchBlockedUserList, (int32_t start, int32_t count, KestrelFlag32 withNames, KestrelFriendsCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_fetchMutedUserList, (int32_t start, int32_t count, KestrelFlag32 withNames, KestrelFriendsCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_checkFriendship, (const char* userId, KestrelFlagCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_sendInvitation, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_cancelOutboundInvitation, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_deleteFriend, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_acceptInvitation, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_declineInvitation, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_blockUser, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_unblockUser, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_muteUser, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_unmuteUser, (const char* userId, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_fetchFriendRecommendations, (int32_t pageSize, const char* model, KestrelTextCallback, void* data))
KESTREL_ENTRY(FRIENDS, void, FriendsService_hideFriendRecommendation, (const char* userId, KestrelTextCallback, void* data))

/* The connection to the chat */
KESTREL_ENTRY(MESSAGING, void, MessagingConnectionService_connect, (KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingConnectionService_disconnect, (void))
KESTREL_ENTRY(MESSAGING, void, MessagingConnectionService_reconnect, (KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, MessagingConnectionService_addDisconnectedListener, (KestrelDisconnectedCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingConnectionService_removeDisconnectedListener, (KestrelNativeSocialListener*))
KESTREL_ENTRY(MESSAGING, void, MessagingService_connect, (KestrelChannelsCallback, void* data, BridgeMessagingNotificationListener))
KESTREL_ENTRY(MESSAGING, void, MessagingService_disconnect, (void))
KESTREL_ENTRY(MESSAGING, void, MessagingService_attach, (void))
KESTREL_ENTRY(MESSAGING, void, MessagingService_detach, (void))
KESTREL_ENTRY(MESSAGING, void, MessagingService_fetchChannelList, (KestrelChannelsCallback, void* data))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, MessagingService_addChatInvitationReceivedListener, (KestrelChatInvitationCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_removeChatInvitationReceivedListener, (KestrelNativeSocialListener*))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, MessagingService_addMessageReceivedListener, (KestrelMessageCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_removeMessageReceivedListener, (KestrelNativeSocialListener*))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, MessagingService_addSessionNotificationReceivedListener, (KestrelSessionNotificationCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_removeSessionNotificationReceivedListener, (KestrelNativeSocialListener*))

/* A channel */
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_dispose, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, char*, MessagingChannel_getName, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, char*, MessagingChannel_getId, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, int32_t, MessagingChannel_getType, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, KestrelNativeMessage*, MessagingChannel_getLastMessageInfo, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, int32_t, MessagingChannel_getUnreadMessageCount, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, char*, MessagingChannel_getLastReadTimestamp, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, char*, MessagingChannel_getCustomProperties, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_setCustomProperties, (KestrelNativeChannel*, const char* properties))
KESTREL_ENTRY(MESSAGING, char**, MessagingChannel_getMutedUsers, (KestrelNativeChannel*))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_setTypingEventRequestInterval, (KestrelNativeChannel*, int64_t interval))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_subscribe, (KestrelNativeChannel*, KestrelOutcomeCallback, void* data, BridgeChannelListener))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_subscribeWithDetails, (KestrelNativeChannel*, KestrelChannelDetailsCallback, void* data, BridgeChannelListener))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_unsubscribe, (KestrelNativeChannel*, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_leave, (KestrelNativeChannel*, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_fetchMessageHistory, (KestrelNativeChannel*, int32_t count, KestrelMessagesCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_fetchMessageHistoryWithTimestamp, (KestrelNativeChannel*, int32_t count, int64_t timestamp, KestrelMessagesCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_fetchMessageHistoryWithParams, (KestrelNativeChannel*, NativeMessageHistoryRequest, KestrelMessagesCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_sendMessage, (KestrelNativeChannel*, KestrelNativeMessage*, KestrelSentCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_muteUser, (KestrelNativeChannel*, const char* userId, KestrelChannelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_unmuteUser, (KestrelNativeChannel*, const char* userId, KestrelChannelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_muteGroupUser, (KestrelNativeChannel*, const char* userId, KestrelChannelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_unmuteGroupUser, (KestrelNativeChannel*, const char* userId, KestrelChannelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_muteWorldChatUser, (KestrelNativeChannel*, const char* userId, KestrelChannelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_unmuteWorldChatUser, (KestrelNativeChannel*, const char* userId, KestrelChannelTextCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_fetchWorldChatMutedUsers, (KestrelNativeChannel*, KestrelChannelTextsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_fetchMembers, (KestrelNativeChannel*, KestrelChannelTextsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_fetchMembersWithParams, (KestrelNativeChannel*, NativeFetchMembersRequest, KestrelChannelMembersCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_stickMessage, (KestrelNativeChannel*, KestrelNativeMessage*, int32_t index, KestrelStuckCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_unstickMessage, (KestrelNativeChannel*, int32_t index, KestrelUnstuckCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_fetchStickyMessages, (KestrelNativeChannel*, KestrelStickyMessagesCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_sendStickyMessage, (KestrelNativeChannel*, KestrelNativeMessage*, int32_t index, KestrelSentCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_sendTypingEvent, (KestrelNativeChannel*, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_sendTypingEventWithCustomStatusMessage, (KestrelNativeChannel*, const char* status, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingChannel_sendChannelReadUpdate, (KestrelNativeChannel*, KestrelOutcomeCallback, void* data))

/* A message */
KESTREL_ENTRY(MESSAGING, void, MessagingMessage_Dispose, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, int32_t, MessagingMessage_getType, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, int64_t, MessagingMessage_getTimestamp, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, KestrelNativeMessage*, ChatMessage_ChatMessage, (const char* text))
KESTREL_ENTRY(MESSAGING, void, ChatMessage_setText, (KestrelNativeMessage*, const char* text))
KESTREL_ENTRY(MESSAGING, int32_t, NotificationMessage_getNotificationType, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, KestrelNativeMessage*, CustomMessage_CustomMessage, (const char* recipientUserId, const char* customType, const char* payload, const char* payloadType))
KESTREL_ENTRY(MESSAGING, int32_t, StickyNotificationMessage_getStickyMessageChangeType, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, int32_t, StickyNotificationMessage_getIndex, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, MessagingMessage_getMessageId, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, MessagingMessage_getAuthorUserId, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, MessagingMessage_getAuthorDisplayName, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, MessagingMessage_getAuthorNickName, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, ChatMessage_getText, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, ChatMessage_getOriginalText, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, CustomMessage_getRecipientUserId, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, CustomMessage_getCustomType, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, CustomMessage_getPayload, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, CustomMessage_getPayloadType, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, UserMutedMessage_getMutedByUserId, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, UserMutedMessage_getMutedByUserDisplayName, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, UserMutedMessage_getMutedByUserNickName, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, UserUnmutedMessage_getUnmutedByUserId, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, UserUnmutedMessage_getUnmutedByUserDisplayName, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, UserUnmutedMessage_getUnmutedByUserNickName, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, StickyNotificationMessage_getText, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, StickyNotificationMessage_getStickyAuthorPersonaId, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, StickyNotificationMessage_getStickyAuthorDisplayName, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, StickyNotificationMessage_getStickyAuthorNickName, (KestrelNativeMessage*))
KESTREL_ENTRY(MESSAGING, char*, StickyNotificationMessage_getStickyTimestamp, (KestrelNativeMessage*))

/* The network */
KESTREL_ENTRY(CINTERFACE, void, Network_forceRedetectNetworkStatus, (void))
KESTREL_ENTRY(CINTERFACE, int32_t, Network_getNetworkStatus, (void))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, Network_isNetworkWifi, (void))

/* Notices */
KESTREL_ENTRY(CINTERFACE, KestrelNativeNotificationListener*, NotificationListener_NotificationListener, (KestrelNotificationCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, NotificationListener_Dispose, (KestrelNativeNotificationListener*))
KESTREL_ENTRY(CINTERFACE, void, NotificationCenter_registerListener, (const char* name, KestrelNativeNotificationListener*))
KESTREL_ENTRY(CINTERFACE, void, NotificationCenter_unregisterListener, (KestrelNativeNotificationListener*))

/* Purchases; lists of objects end with a null */
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, MTX_purchaseItem, (const char* sku, KestrelTransactionCallback, void* receiptData, KestrelTransactionCallback, void* purchaseData, const char* metadataOrNull))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, MTX_itemGranted, (const char* id, int32_t itemType, KestrelTransactionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, MTX_finalizeTransaction, (const char* id, KestrelTransactionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, MTX_resumeTransaction, (const char* id, KestrelTransactionCallback, void* receiptData, KestrelTransactionCallback, void* purchaseData, KestrelTransactionCallback, void* grantData, KestrelTransactionCallback, void* finalizeData))
KESTREL_ENTRY(CINTERFACE, void, MTX_restorePurchasedTransactions, (void))
KESTREL_ENTRY(CINTERFACE, KestrelNativeTransaction**, MTX_getPurchasedTransactions, (void))
KESTREL_ENTRY(CINTERFACE, KestrelNativeTransaction**, MTX_getPendingTransactions, (void))
KESTREL_ENTRY(CINTERFACE, KestrelNativeTransaction**, MTX_getRecoveredTransactions, (void))
KESTREL_ENTRY(CINTERFACE, void, MTX_refreshAvailableCatalogItems, (void))
KESTREL_ENTRY(CINTERFACE, KestrelNativeCatalogItem**, MTX_getAvailableCatalogItems, (void))
KESTREL_ENTRY(CINTERFACE, void, MTX_setPlatformParameters, (KestrelBridge_Map parameters))
KESTREL_ENTRY(CINTERFACE, void, MTXRefreshReceipt, (KestrelMtxCompletionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, MTX_registerPromotedPaymentHandler, (KestrelPromotedPaymentCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, MTX_fetchStorePromotionOrder, (KestrelPromotedItemsCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, MTX_updateStorePromotionOrder, (char** skus, KestrelMtxCompletionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, MTX_fetchStorePromotionVisibility, (const char* sku, KestrelPromotionVisibilityCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, MTX_updateStorePromotionVisibility, (const char* sku, int32_t visibility, KestrelMtxCompletionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, char*, MTXTransaction_getTransactionId, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, char*, MTXTransaction_getItemSku, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, int32_t, MTXTransaction_getState, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, int32_t, MTXTransaction_getType, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, float, MTXTransaction_getPriceDecimal, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, char*, MTXTransaction_getItemSellId, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, double, MTXTransaction_getTimestamp, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, char*, MTXTransaction_getReceipt, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, char*, MTXTransaction_getAdditionalInfo, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, MTXTransaction_getError, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, void, MTXTransaction_Dispose, (KestrelNativeTransaction*))
KESTREL_ENTRY(CINTERFACE, void, MTXTransaction_validateReceiptLocally, (KestrelNativeTransaction*, KestrelMtxCompletionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, char*, MTXCatalogItem_getSku, (KestrelNativeCatalogItem*))
KESTREL_ENTRY(CINTERFACE, char*, MTXCatalogItem_getTitle, (KestrelNativeCatalogItem*))
KESTREL_ENTRY(CINTERFACE, char*, MTXCatalogItem_getDescription, (KestrelNativeCatalogItem*))
KESTREL_ENTRY(CINTERFACE, float, MTXCatalogItem_getPriceDecimal, (KestrelNativeCatalogItem*))
KESTREL_ENTRY(CINTERFACE, char*, MTXCatalogItem_getPriceWithCurrencyAndFormat, (KestrelNativeCatalogItem*))
KESTREL_ENTRY(CINTERFACE, int32_t, MTXCatalogItem_getItemType, (KestrelNativeCatalogItem*))
KESTREL_ENTRY(CINTERFACE, char*, MTXCatalogItem_getMetaDataUrl, (KestrelNativeCatalogItem*))
KESTREL_ENTRY(CINTERFACE, char*, MTXCatalogItem_getAdditionalInfo, (KestrelNativeCatalogItem*))
KESTREL_ENTRY(CINTERFACE, void, MTXCatalogItem_Dispose, (KestrelNativeCatalogItem*))

/* Set-up */
KESTREL_ENTRY(BASE2, KestrelFlag8, ApplicationConfiguration_getConfigValueInt, (const char* name, int32_t* value))
KESTREL_ENTRY(BASE2, KestrelFlag8, ApplicationConfiguration_getConfigValueDouble, (const char* name, double* value))
KESTREL_ENTRY(BASE2, KestrelFlag8, ApplicationConfiguration_getConfigValueBool, (const char* name, KestrelFlag32* value))
KESTREL_ENTRY(BASE2, KestrelFlag8, ApplicationConfiguration_getConfigValueString, (const char* name, char** value))
KESTREL_ENTRY(BASE2, void, ApplicationLifeCycle_notifyApplicationLaunch, (KestrelBridge_Map launchOptions))
KESTREL_ENTRY(CINTERFACE, char*, Utility_getUTCDateStringFormat, (double date))
KESTREL_ENTRY(CINTERFACE, char*, Utility_SHA256HashString, (const char* text))

/* Identity */
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_setClient, (const char* clientId, const char* clientSecret))
KESTREL_ENTRY(KEYSTONE, KestrelNativeStatusListener*, KeystoneService_addStatusUpdateListener, (KestrelStatusCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_removeStatusUpdateListener, (KestrelNativeStatusListener*))
KESTREL_ENTRY(KEYSTONE, StatusInfoImpl, KeystoneService_getStatusInfo, (void))
KESTREL_ENTRY(KEYSTONE, char**, KeystoneService_getLoggedInAuthenticators, (void))
KESTREL_ENTRY(KEYSTONE, char*, KeystoneService_getAccessToken, (void))
KESTREL_ENTRY(KEYSTONE, char*, KeystoneService_getTelemetryId, (void))
KESTREL_ENTRY(KEYSTONE, UnmanagedKeystonePersona, KeystoneService_getPersona, (void))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_requestPersona, (KestrelPersonaCallback, void* data))
KESTREL_ENTRY(KEYSTONE, char*, KeystoneService_getDisplayName, (void))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_setDisplayName, (const char* name, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_requestServerAuthCode, (const char* serverClientId, const char* scope, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_requestPersonaForPersonaIds, (char** personaIds, KestrelPersonaMapCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_requestPersonaForFriends, (const char* authenticatorType, char** friendIds, KestrelPersonaMapCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_requestPersonaForDisplayName, (const char* search, KestrelFlag32 isAdvanced, KestrelPersonaListCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_requestPersonaForTagName, (const char* search, KestrelPersonaCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_requestInactivePersonaLinks, (const char* authenticatorType, uint32_t pageNumber, uint32_t pageSize, KestrelPersonaLinksCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_changeActivePersona, (const char* personaId))
KESTREL_ENTRY(KEYSTONE, void, KeystoneService_searchPersonas, (KestrelBridge_NativeKeystonePersonaSearchRequest, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, KestrelNativeError*, KeystoneDefaultService_initialize, (const char* cryptSecretKey, KestrelPersonaConflictCallback, void* data))
KESTREL_ENTRY(KEYSTONE, char**, KeystonePersonaConflictResolver_getConflictedPersonaIds, (KestrelNativePersonaConflict*))
KESTREL_ENTRY(KEYSTONE, char*, KeystonePersonaConflictResolver_getConflictedPersonaLinks, (KestrelNativePersonaConflict*))
KESTREL_ENTRY(KEYSTONE, void, KeystonePersonaConflictResolver_resolveConflict, (KestrelNativePersonaConflict*, const char* activePersonaId))
KESTREL_ENTRY(KEYSTONE, void, KeystonePersonaConflictResolver_cancelConflictResolution, (KestrelNativePersonaConflict*))
KESTREL_ENTRY(KEYSTONE, void, KeystonePersonaConflictResolver_dispose, (KestrelNativePersonaConflict*))

/* The account by e-mail or phone */
KESTREL_ENTRY(KEYSTONE, int32_t, KeystoneVantorAccount_getState, (void))
KESTREL_ENTRY(KEYSTONE, char*, KeystoneVantorAccount_getUserId, (void))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_loginWithPasswordEmail, (const char* email, const char* password, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_loginWithPasswordPhone, (const char* phone, const char* regionCode, const char* password, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_loginWithCodeEmail, (const char* email, const char* code, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_loginWithCodeAndGlobalOptinEmail, (const char* email, const char* code, KestrelFlag32 globalOptin, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_loginWithCodePhone, (const char* phone, const char* regionCode, const char* code, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_logout, (void))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_registerEmail, (const char* email, const char* dobOrNull, const char* languageCode, const char* countryCode, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_registerPhone, (const char* phone, const char* regionCode, const char* dobOrNull, const char* languageCode, const char* countryCode, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_resendRegistrationCodeEmail, (const char* email, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_resendRegistrationCodePhone, (const char* phone, const char* regionCode, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneVantorAccount_requestAccessToken, (KestrelTextCallback, void* data))

/* Credentials of other platforms; the sources may be null */
KESTREL_ENTRY(SOCIALCONNECTOR, void, FacebookConnect, (const char* userId, const char* accessToken))
KESTREL_ENTRY(SOCIALCONNECTOR, void, FacebookConnect2, (const char* userId, const char* authToken, const char* authTokenNonce))
KESTREL_ENTRY(SOCIALCONNECTOR, void, FacebookDisconnect, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, int32_t, FacebookGetState, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, KestrelBridge_Map, FacebookGetParameters, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, void, TwitchConnect, (const char* token, const char* registrationSource, const char* authenticationSource))
KESTREL_ENTRY(SOCIALCONNECTOR, void, TwitchDisconnect, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, int32_t, TwitchGetState, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, KestrelBridge_Map, TwitchGetParameters, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, void, TwitterConnect, (const char* token, const char* tokenSecret, const char* registrationSource, const char* authenticationSource))
KESTREL_ENTRY(SOCIALCONNECTOR, void, TwitterDisconnect, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, int32_t, TwitterGetState, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, KestrelBridge_Map, TwitterGetParameters, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, void, KakaoConnect, (const char* token, const char* registrationSource, const char* authenticationSource))
KESTREL_ENTRY(SOCIALCONNECTOR, void, KakaoDisconnect, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, int32_t, KakaoGetState, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, KestrelBridge_Map, KakaoGetParameters, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, void, LineConnect, (const char* token, const char* registrationSource, const char* authenticationSource))
KESTREL_ENTRY(SOCIALCONNECTOR, void, LineDisconnect, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, int32_t, LineGetState, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, KestrelBridge_Map, LineGetParameters, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, void, GameCenterConnect, (const char* playerId, const char* salt, const char* signature, const char* timestamp, const char* publicKeyUrl, const char* registrationSource, const char* authenticationSource))
KESTREL_ENTRY(SOCIALCONNECTOR, void, GameCenterDisconnect, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, int32_t, GameCenterGetState, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, KestrelBridge_Map, GameCenterGetParameters, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, KestrelNativeStateListener*, SocialConnectorGoogle_addStateChangedListener, (KestrelLoginStateCallback, void* data))
KESTREL_ENTRY(SOCIALCONNECTOR, void, SocialConnectorGoogle_removeStateChangedListener, (KestrelNativeStateListener*))
KESTREL_ENTRY(SOCIALCONNECTOR, void, SocialConnectorGoogle_connectBase, (KestrelBridge_Map parameters, const char* registrationSource, const char* authenticationSource))
KESTREL_ENTRY(SOCIALCONNECTOR, void, SocialConnectorGoogle_connect, (KestrelAuthCodeCallback, void* data))
KESTREL_ENTRY(SOCIALCONNECTOR, void, SocialConnectorGoogle_connectWithSources, (KestrelAuthCodeCallback, void* data, const char* registrationSource, const char* authenticationSource))
KESTREL_ENTRY(SOCIALCONNECTOR, void, SocialConnectorGoogle_disconnect, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, int32_t, SocialConnectorGoogle_getState, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, KestrelBridge_Map, SocialConnectorGoogle_getParameters, (void))
KESTREL_ENTRY(SOCIALCONNECTOR, void, SocialConnectorGoogle_requestServerAuthCode, (const char* serverClientId, KestrelTextCallback, void* data))
KESTREL_ENTRY(SOCIALCONNECTOR, void, SocialConnectorGoogle_RequestCallback_Invoke, (KestrelNativeAuthCodeRequest*, const char* json, KestrelNativeError*))

/* Sign-in with other platforms */
KESTREL_ENTRY(FACEBOOK, int32_t, Facebook2_getState, (void))
KESTREL_ENTRY(FACEBOOK, KestrelNativeStateListener*, Facebook2_addStateChangedListener, (KestrelLoginStateCallback, void* data))
KESTREL_ENTRY(FACEBOOK, void, Facebook2_removeStateChangedListener, (KestrelNativeStateListener*))
KESTREL_ENTRY(FACEBOOK, void, Facebook2_login, (char** permissions, KestrelTextCallback, void* data))
KESTREL_ENTRY(FACEBOOK, void, Facebook2_logout, (void))
KESTREL_ENTRY(FACEBOOK, char*, Facebook2_getUserId, (void))
KESTREL_ENTRY(FACEBOOK, char*, Facebook2_getAccessToken, (void))
KESTREL_ENTRY(FACEBOOK, void, Facebook2_requestUserInfo, (KestrelBridge_Map parameters, KestrelTextCallback, void* data))
KESTREL_ENTRY(FACEBOOK, void, Facebook2_requestFriends, (KestrelBridge_Map parameters, KestrelTextCallback, void* data))
KESTREL_ENTRY(FACEBOOK, char**, Facebook2_getPermissions, (void))
KESTREL_ENTRY(FACEBOOK, KestrelFlag8, Facebook2_isDataAccessExpired, (void))
KESTREL_ENTRY(FACEBOOK, void, Facebook2_reauthorizeDataAccess, (void))
KESTREL_ENTRY(FACEBOOK, char*, Facebook2_getTokenInfo, (void))
KESTREL_ENTRY(CINTERFACE, char*, Facebook_getAccessToken, (void))
KESTREL_ENTRY(CINTERFACE, double, Facebook_getExpirationDate, (void))
KESTREL_ENTRY(CINTERFACE, char*, Facebook_getApplicationId, (void))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, Facebook_hasOpenSession, (void))
KESTREL_ENTRY(CINTERFACE, void, Facebook_refreshToken, (void))
KESTREL_ENTRY(CINTERFACE, void, Facebook_login, (char** permissions, KestrelFlagCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, Facebook_logout, (void))
KESTREL_ENTRY(GOOGLE, int32_t, GoogleService_getState, (void))
KESTREL_ENTRY(GOOGLE, void, GoogleService_login, (char** scopes, KestrelTextCallback, void* data))
KESTREL_ENTRY(GOOGLE, void, GoogleService_logout, (void))
KESTREL_ENTRY(GOOGLE, void, GoogleService_requestServerAuthCode, (const char* serverClientId, KestrelTextCallback, void* data))
KESTREL_ENTRY(GOOGLE, void, GoogleService_requestUserInfo, (KestrelTextCallback, void* data))
KESTREL_ENTRY(APPLE, int32_t, Apple_getState, (void))
KESTREL_ENTRY(APPLE, void, Apple_login, (KestrelLoginCallback, void* data))
KESTREL_ENTRY(APPLE, void, Apple_logout, (void))
KESTREL_ENTRY(APPLE, char*, Apple_getUserId, (void))

/* Push; each callback has its own data */
KESTREL_ENTRY(CINTERFACE, void, PushRelay_start, (const char* alias, double dateOfBirth, KestrelFlag32 sandbox, KestrelPushCallback onRegistered, void*, KestrelPushCallback onConnectionError, void*, KestrelPushCallback onTracked, void*, KestrelPushCallback onInApp, void*))
KESTREL_ENTRY(CINTERFACE, void, PushRelay_startDisabled, (const char* alias, double dateOfBirth, int32_t reason, KestrelFlag32 sandbox, KestrelPushCallback onRegistered, void*, KestrelPushCallback onConnectionError, void*, KestrelPushCallback onTracked, void*, KestrelPushCallback onInApp, void*))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, PushRelay_getRegistrationStatus, (void))
KESTREL_ENTRY(CINTERFACE, char*, PushRelay_getDisableStatus, (void))

/* Local notifications */
KESTREL_ENTRY(CINTERFACE, void, KestrelLocalNotifications_registerForLocalNotifications, (void))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, KestrelLocalNotifications_scheduleNotification, (const char* title, const char* message, double fireDate, const char* id, KestrelBridge_Map extras))
KESTREL_ENTRY(CINTERFACE, void, KestrelLocalNotifications_cancelAllNotifications, (void))
KESTREL_ENTRY(CINTERFACE, void, KestrelLocalNotifications_cancelNotification, (const char* id))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, KestrelLocalNotifications_isEnabled, (void))
KESTREL_ENTRY(CINTERFACE, void, KestrelLocalNotifications_setEnabled, (KestrelFlag32))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, KestrelLocalNotifications_setBadgeCount, (uint32_t count, const char* title, const char* message))
KESTREL_ENTRY(CINTERFACE, uint32_t, KestrelLocalNotifications_getBadgeCount, (void))

/* Live-ops messages. A provider gets a token with each load or run, and returns it with its answers */
KESTREL_ENTRY(LAGOON, void, LagoonService_SetEnvironment, (const char* environment))
KESTREL_ENTRY(LAGOON, void, LagoonService_SetGovernanceId, (const char* id))
KESTREL_ENTRY(LAGOON, void, LagoonService_RegisterProvider, (const char* type, const char* subTypeOrNull, KestrelLagoonProviderCallback load, void*, KestrelLagoonProviderCallback run, void*))
KESTREL_ENTRY(LAGOON, void, LagoonService_RequestTriggers, (char** ids, KestrelBridge_Map variables, const KestrelAssetResolution*, int32_t resolutionCount, KestrelLagoonTriggerCallback, void* data))
KESTREL_ENTRY(LAGOON, char*, LagoonTrigger_getTriggerId, (KestrelNativeLagoonTrigger*))
KESTREL_ENTRY(LAGOON, KestrelNativeLagoonAction**, LagoonTrigger_getActions, (KestrelNativeLagoonTrigger*))
KESTREL_ENTRY(LAGOON, void, LagoonTrigger_Dispose, (KestrelNativeLagoonTrigger*))
KESTREL_ENTRY(LAGOON, char*, LagoonAction_getGovId, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, char*, LagoonAction_getTriggerId, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, char*, LagoonAction_getActionId, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, char*, LagoonAction_getType, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, char*, LagoonAction_getSubType, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, char*, LagoonAction_getRawData, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, void, LagoonAction_Load, (KestrelNativeLagoonAction*, KestrelLagoonLoadCallback, void* data))
KESTREL_ENTRY(LAGOON, void, LagoonAction_Run, (KestrelNativeLagoonAction*, KestrelLagoonRunCallback, void* data))
KESTREL_ENTRY(LAGOON, void, LagoonAction_Dispose, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, void, LagoonActionProvider_TrackRun, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, void, LagoonActionProvider_TrackInteraction, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, void, LagoonActionProvider_TrackConversion, (KestrelNativeLagoonAction*))
KESTREL_ENTRY(LAGOON, void, LagoonActionProvider_CallLoadCallback, (KestrelNativeError*, KestrelNativeRequest* token))
KESTREL_ENTRY(LAGOON, void, LagoonActionProvider_CallRunCallback, (uint32_t event, KestrelNativeError*, KestrelNativeRequest* token))
KESTREL_ENTRY(LAGOON, void, LagoonOneClickPurchaseProvider_TrackInteraction, (KestrelNativeLagoonAction*, const char* sku, float price))
KESTREL_ENTRY(LAGOON, void, LagoonOneClickPurchaseProvider_TrackConversion, (KestrelNativeLagoonAction*, const char* sku, float price))

/* World chat, sessions and presence */
KESTREL_ENTRY(MESSAGING, void, MessagingService_initiateChat, (char** userIds, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_sendMessage, (KestrelNativeMessage*, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_assignWorldChat, (NativeWorldChatAssignRequest, KestrelWorldChatAssignCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_fetchWorldChatConfig, (KestrelWorldChatConfigCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_fetchWorldChatShards, (const char* worldName, int32_t start, int32_t count, KestrelShardsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_fetchModerationRoles, (KestrelModerationRolesCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_setAutoTranslate, (KestrelFlag32, const char* language, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_fetchPreferences, (KestrelPreferenceCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_fetchServerConfig, (KestrelServerConfigCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_fetchSessions, (KestrelSessionsCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, MessagingService_logoutSession, (const char* sessionKey, KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, PresenceService_addPresenceUpdatedListener, (KestrelPresenceStatusCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, PresenceService_removePresenceUpdatedListener, (KestrelNativeSocialListener*))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, PresenceService_addPresenceErrorListener, (KestrelPresenceErrorCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, PresenceService_removePresenceErrorListener, (KestrelNativeSocialListener*))
KESTREL_ENTRY(MESSAGING, KestrelNativeSocialListener*, PresenceService_addPresenceDisconnectedListener, (KestrelDisconnectedCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, PresenceService_removePresenceDisconnectedListener, (KestrelNativeSocialListener*))
KESTREL_ENTRY(MESSAGING, void, PresenceService_connect, (KestrelOutcomeCallback, void* data))
KESTREL_ENTRY(MESSAGING, void, PresenceService_disconnect, (void))
KESTREL_ENTRY(MESSAGING, void, PresenceService_attach, (void))
KESTREL_ENTRY(MESSAGING, void, PresenceService_detach, (void))
KESTREL_ENTRY(MESSAGING, KestrelNativeError*, PresenceService_updateStatus, (const char* status))
KESTREL_ENTRY(MESSAGING, KestrelNativeError*, PresenceService_subscribe, (char** personaIds))
KESTREL_ENTRY(MESSAGING, KestrelNativeError*, PresenceService_unsubscribe, (char** personaIds))

/* Stores of keys and values */
KESTREL_ENTRY(CINTERFACE, KestrelNativeStore*, PersistenceService_getPersistence, (const char* identifier, int32_t storage))
KESTREL_ENTRY(CINTERFACE, KestrelNativeStore*, PersistenceService_getAppPersistence, (int32_t storage))
KESTREL_ENTRY(CINTERFACE, KestrelNativeStore*, PersistenceService_getPersistenceForKestrelComponent, (const char* componentId, int32_t storage))
KESTREL_ENTRY(CINTERFACE, void, PersistenceService_migratePersistence, (const char* sourceId, int32_t storage, const char* targetId, int32_t mergePolicy))
KESTREL_ENTRY(CINTERFACE, void, PersistenceService_wipeAllDataAndForceTerminate, (void))
KESTREL_ENTRY(CINTERFACE, char*, Persistence_getIdentifier, (KestrelNativeStore*))
KESTREL_ENTRY(CINTERFACE, int32_t, Persistence_getStorage, (KestrelNativeStore*))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, Persistence_getEncryption, (KestrelNativeStore*))
KESTREL_ENTRY(CINTERFACE, void, Persistence_setEncryption, (KestrelNativeStore*, KestrelFlag32))
KESTREL_ENTRY(CINTERFACE, void, Persistence_setValue, (KestrelNativeStore*, const char* key, const char* value))
KESTREL_ENTRY(CINTERFACE, char*, Persistence_getStringValue, (KestrelNativeStore*, const char* key))
KESTREL_ENTRY(CINTERFACE, void, Persistence_addEntries, (KestrelNativeStore*, KestrelBridge_Map))
KESTREL_ENTRY(CINTERFACE, void, Persistence_clean, (KestrelNativeStore*))
KESTREL_ENTRY(CINTERFACE, void, Persistence_synchronize, (KestrelNativeStore*))
KESTREL_ENTRY(CINTERFACE, void, PersistenceWrapper_Dispose, (KestrelNativeStore*))

/* Tracking */
KESTREL_ENTRY(TRACKING, KestrelNativeError*, TrackingService_logEvent, (const char* json))
KESTREL_ENTRY(TRACKING, KestrelNativeError*, TrackingService_logFTEvent, (const char* json))
KESTREL_ENTRY(TRACKING, KestrelFlag8, TrackingService_isEnabled, (void))
KESTREL_ENTRY(TRACKING, void, TrackingService_setEnable, (KestrelFlag32))
KESTREL_ENTRY(TRACKING, KestrelFlag8, TrackingService_isPostEnabled, (void))
KESTREL_ENTRY(TRACKING, void, TrackingService_setPostEnable, (KestrelFlag32))
KESTREL_ENTRY(TRACKING, char*, TrackingService_getSessionId, (void))
KESTREL_ENTRY(TRACKING, char*, TrackingService_getGameSessionId, (void))
KESTREL_ENTRY(TRACKING, void, TrackingService_setContextAttribute, (const char* json))
KESTREL_ENTRY(TRACKING, void, TrackingService_setPlayerId, (const char* key, const char* value))
KESTREL_ENTRY(TRACKING, void, TrackingService_setEngineCallback, (KestrelTrackerCallback, void* data))
KESTREL_ENTRY(CINTERFACE, KestrelNativeOperationalEvent**, OperationalTelemetryDispatch_getEvents, (const char* type))
KESTREL_ENTRY(CINTERFACE, void, OperationalTelemetryDispatch_setMaxEventCount, (const char* type, int32_t count))
KESTREL_ENTRY(CINTERFACE, int32_t, OperationalTelemetryDispatch_getMaxEventCount, (const char* type))
KESTREL_ENTRY(CINTERFACE, char*, OperationalTelemetryEvent_getEventType, (KestrelNativeOperationalEvent*))
KESTREL_ENTRY(CINTERFACE, double, OperationalTelemetryEvent_getLoggedTime, (KestrelNativeOperationalEvent*))
KESTREL_ENTRY(CINTERFACE, char*, OperationalTelemetryEvent_getEventDictionary, (KestrelNativeOperationalEvent*))
KESTREL_ENTRY(CINTERFACE, void, OperationalTelemetryEvent_Dispose, (KestrelNativeOperationalEvent*))

/* Sharing */
KESTREL_ENTRY(KEYSTONE, KestrelNativeAttributionListener*, KeystoneSocialSharing_addAttributionUpdateListener, (KestrelAttributionCallback, void* data))
KESTREL_ENTRY(KEYSTONE, void, KeystoneSocialSharing_removeAttributionUpdateListener, (KestrelNativeAttributionListener*))
KESTREL_ENTRY(KEYSTONE, void, KeystoneSocialSharing_requestURL, (const char* targetApp, const char* sharedData, KestrelTextCallback, void* data))
KESTREL_ENTRY(KEYSTONE, char*, KeystoneSocialSharing_getAttributionData, (void))
KESTREL_ENTRY(KEYSTONE, void, KeystoneSocialSharing_clearAttributionData, (void))

/* HTTP; a getter of a callback returns the callback's data */
KESTREL_ENTRY(CINTERFACE, KestrelNativeConnection*, Network_sendGetRequest, (const char* url, KestrelConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, KestrelNativeConnection*, Network_sendPostRequest, (const char* url, KestrelBridge_Data body, KestrelConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, KestrelNativeConnection*, Network_sendRequest, (KestrelNativeHttpRequest*, KestrelConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, NetworkConnectionHandle_wait, (KestrelNativeConnection*))
KESTREL_ENTRY(CINTERFACE, void, NetworkConnectionHandle_cancel, (KestrelNativeConnection*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeHttpRequest*, NetworkConnectionHandle_getRequest, (KestrelNativeConnection*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeHttpResponse*, NetworkConnectionHandle_getResponse, (KestrelNativeConnection*))
KESTREL_ENTRY(CINTERFACE, void*, NetworkConnectionHandle_getHeaderCallback, (KestrelNativeConnection*))
KESTREL_ENTRY(CINTERFACE, void, NetworkConnectionHandle_setHeaderCallback, (KestrelNativeConnection*, KestrelConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void*, NetworkConnectionHandle_getProgressCallback, (KestrelNativeConnection*))
KESTREL_ENTRY(CINTERFACE, void, NetworkConnectionHandle_setProgressCallback, (KestrelNativeConnection*, KestrelConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void*, NetworkConnectionHandle_getCompletionCallback, (KestrelNativeConnection*))
KESTREL_ENTRY(CINTERFACE, void, NetworkConnectionHandle_setCompletionCallback, (KestrelNativeConnection*, KestrelConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, NetworkConnectionHandleWrapper_Dispose, (KestrelNativeConnection*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeHttpRequest*, HttpRequest_requestWithUrl, (const char* url))
KESTREL_ENTRY(CINTERFACE, char*, HttpRequest_getUrl, (KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, int32_t, HttpRequest_getMethod, (KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, void, HttpRequest_setMethod, (KestrelNativeHttpRequest*, int32_t))
KESTREL_ENTRY(CINTERFACE, KestrelBridge_Data, HttpRequest_getData, (KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, void, HttpRequest_setData, (KestrelNativeHttpRequest*, KestrelBridge_Data))
KESTREL_ENTRY(CINTERFACE, KestrelBridge_Map, HttpRequest_getHeaders, (KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, void, HttpRequest_setHeaders, (KestrelNativeHttpRequest*, KestrelBridge_Map))
KESTREL_ENTRY(CINTERFACE, double, HttpRequest_getTimeout, (KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, void, HttpRequest_setTimeout, (KestrelNativeHttpRequest*, double))
KESTREL_ENTRY(CINTERFACE, char*, HttpRequest_getTargetFilePath, (KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, void, HttpRequest_setTargetFilePath, (KestrelNativeHttpRequest*, const char*))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, HttpRequest_getRunInBackground, (KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, void, HttpRequest_setRunInBackground, (KestrelNativeHttpRequest*, KestrelFlag32))
KESTREL_ENTRY(CINTERFACE, void, HttpRequest_Dispose, (KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, HttpResponse_isCompleted, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, char*, HttpResponse_getUrl, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, int32_t, HttpResponse_getStatusCode, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, KestrelBridge_Map, HttpResponse_getHeaders, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, int64_t, HttpResponse_getExpectedContentLength, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, int64_t, HttpResponse_getDownloadedContentLength, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, double, HttpResponse_getLastModified, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, KestrelBridge_Data, HttpResponse_getData, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, HttpResponse_getError, (KestrelNativeHttpResponse*))
KESTREL_ENTRY(CINTERFACE, void, HttpResponse_Dispose, (KestrelNativeHttpResponse*))

/* Requests to the environment's servers */
KESTREL_ENTRY(CINTERFACE, KestrelNativeCorvaneConnection*, CorvaneNetwork_sendGetRequest, (const char* baseUrl, const char* api, KestrelBridge_Map urlParameters, KestrelCorvaneConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, KestrelNativeCorvaneConnection*, CorvaneNetwork_sendPostRequest, (const char* baseUrl, const char* api, KestrelBridge_Map urlParameters, const char* json, KestrelCorvaneConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, KestrelNativeCorvaneConnection*, CorvaneNetwork_sendPostRequest_withHeaders, (const char* baseUrl, const char* api, KestrelBridge_Map headers, KestrelBridge_Map urlParameters, const char* json, KestrelCorvaneConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, CorvaneNetwork_sendRequest, (KestrelNativeCorvaneRequest*, KestrelCorvaneConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, CorvaneNetworkConnectionHandle_wait, (KestrelNativeCorvaneConnection*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneNetworkConnectionHandle_cancel, (KestrelNativeCorvaneConnection*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeCorvaneRequest*, CorvaneNetworkConnectionHandle_getRequest, (KestrelNativeCorvaneConnection*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeCorvaneResponse*, CorvaneNetworkConnectionHandle_getResponse, (KestrelNativeCorvaneConnection*))
KESTREL_ENTRY(CINTERFACE, void*, CorvaneNetworkConnectionHandle_getHeaderCallback, (KestrelNativeCorvaneConnection*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneNetworkConnectionHandle_setHeaderCallback, (KestrelNativeCorvaneConnection*, KestrelCorvaneConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void*, CorvaneNetworkConnectionHandle_getProgressCallback, (KestrelNativeCorvaneConnection*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneNetworkConnectionHandle_setProgressCallback, (KestrelNativeCorvaneConnection*, KestrelCorvaneConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void*, CorvaneNetworkConnectionHandle_getCompletionCallback, (KestrelNativeCorvaneConnection*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneNetworkConnectionHandle_setCompletionCallback, (KestrelNativeCorvaneConnection*, KestrelCorvaneConnectionCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, CorvaneNetworkConnectionHandleWrapper_Dispose, (KestrelNativeCorvaneConnection*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeCorvaneRequest*, CorvaneRequest_CorvaneRequest, (const char* api, int32_t method, KestrelCorvanePreparingCallback, void* data))
KESTREL_ENTRY(CINTERFACE, KestrelNativeHttpRequest*, CorvaneRequest_getHttpRequest, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_setHttpRequest, (KestrelNativeCorvaneRequest*, KestrelNativeHttpRequest*))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneRequest_getBaseUrl, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_setBaseUrl, (KestrelNativeCorvaneRequest*, const char*))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneRequest_getApi, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_setApi, (KestrelNativeCorvaneRequest*, const char*))
KESTREL_ENTRY(CINTERFACE, KestrelBridge_Map, CorvaneRequest_getUrlParameters, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_setUrlParameters, (KestrelNativeCorvaneRequest*, KestrelBridge_Map))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneRequest_getJsonData, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_setJsonData, (KestrelNativeCorvaneRequest*, const char*))
KESTREL_ENTRY(CINTERFACE, int32_t, CorvaneRequest_getMethod, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_setMethod, (KestrelNativeCorvaneRequest*, int32_t))
KESTREL_ENTRY(CINTERFACE, void*, CorvaneRequest_getPrepareRequestCallback, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_setPrepareRequestCallback, (KestrelNativeCorvaneRequest*, KestrelCorvanePreparingCallback, void* data))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_send, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneRequest_Dispose, (KestrelNativeCorvaneRequest*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeHttpResponse*, CorvaneResponse_getHttpResponse, (KestrelNativeCorvaneResponse*))
KESTREL_ENTRY(CINTERFACE, KestrelFlag8, CorvaneResponse_isCompleted, (KestrelNativeCorvaneResponse*))
KESTREL_ENTRY(CINTERFACE, KestrelNativeError*, CorvaneResponse_getError, (KestrelNativeCorvaneResponse*))
KESTREL_ENTRY(CINTERFACE, char*, CorvaneResponse_getJsonData, (KestrelNativeCorvaneResponse*))
KESTREL_ENTRY(CINTERFACE, void, CorvaneResponse_Dispose, (KestrelNativeCorvaneResponse*))

/* Age; dates are seconds since 1970 */
KESTREL_ENTRY(BASE2, void, AgeCompliance_setBirthdate, (double date))
KESTREL_ENTRY(BASE2, double, AgeCompliance_getBirthdate, (void))
KESTREL_ENTRY(BASE2, KestrelNativeRequest*, AgeCompliance_checkAgeCompliance, (KestrelFlagCallback, void* data))
KESTREL_ENTRY(BASE2, KestrelNativeRequest*, AgeCompliance_checkAgeComplianceWithBirthdate, (double date, KestrelFlagCallback, void* data))
KESTREL_ENTRY(BASE2, KestrelNativeRequest*, AgeCompliance_requestRequirements, (KestrelTextCallback, void* data))
KESTREL_ENTRY(BASE2, int32_t, AgeCompliance_getComplianceStatus, (void))

/* clang-format on */
#endif
