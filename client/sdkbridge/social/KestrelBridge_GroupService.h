/*
 * Declares the requests about groups that don't start from a group object, with their parameter
 * structs and text constants. A caller fills a struct or passes plain arguments, and gets the
 * answer through a callback whose last argument is the error handle. Groups arrive as handles, on
 * which the operations of KestrelBridge_GroupsGroup can then be called, while recommendations and
 * name checks bring JSON.
 */
#pragma once

#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/social/KestrelBridge_GroupSearchRequest.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

namespace Tallow {

struct KestrelBridge_GroupCreateParams {
    std::string name, shortName, groupType, password;
    // Leave this empty to send no choice of join options. A default object is not the same: it is
    // sent as four options that are false.
    std::optional<KestrelBridge_GroupJoinOptions> JoinOptions;
    KestrelTextMap Attributes;
};

struct KestrelBridge_GroupRecommendationsRequest {
    // `mode`, `orderBy` and `orderDir` are plain texts that are not checked before they are sent.
    // The MODE_ and ORDER_ constants below hold values for them.
    std::string groupTypeId, mode, orderBy, orderDir, recommendationModel;
    // A null node is allowed and is sent as "{}".
    JsonNode attributes;
    float minScore = 0;
};

struct KestrelBridge_GroupMemberRecommendationsRequest {
    std::string groupId, groupTypeId, recommendationModel;
};

// Constants for a request for recommended groups: values for the request, and the keys of the answer.
namespace KestrelBridge_GroupRecommendationsConstants {
inline constexpr char MODE_ALL[] = "ALL";
inline constexpr char MODE_FREE_JOIN_ONLY[] = "FREE_JOIN_ONLY";
inline constexpr char MODE_CAN_REQUEST_MEMBERSHIP[] = "CAN_REQUEST_MEMBERSHIP";
inline constexpr char ORDER_BY_CAPACITY[] = "capacity";
inline constexpr char ORDER_DIR_ASCENDING[] = "asc";
inline constexpr char ORDER_DIR_DESCENDING[] = "desc";
// The spelling of the texts follows no single style, as "rec_id", "groupguid" and "maxSize" show.
// Names in JSON are compared letter by letter, so keep them as they are.
inline constexpr char RECOMMENDATIONS[] = "recs";
inline constexpr char USER_ID_TYPE[] = "uid_type";
inline constexpr char MORE_RECOMMENDATIONS[] = "more_recs";
inline constexpr char RECOMMENDATION_ID[] = "rec_id";
inline constexpr char TRACKING_URL[] = "tracking_url";
inline constexpr char PAGESIZE[] = "pageSize";
inline constexpr char GROUP_ID[] = "groupguid";
inline constexpr char GROUP_NAME[] = "name";
inline constexpr char GROUP_SHORT_NAME[] = "shortName";
inline constexpr char MAX_SIZE[] = "maxSize";
inline constexpr char AVAILABLE_SIZE[] = "availableSize";
inline constexpr char WEIGHT[] = "wt";
inline constexpr char REASONS[] = "reasons";
inline constexpr char FRIENDS[] = "friends";
inline constexpr char PLAY_HISTORY[] = "play_history";
inline constexpr char FRIEND_ID[] = "friendId";
inline constexpr char PLATFORM[] = "platform";
inline constexpr char PLAYER_ID[] = "playerId";
inline constexpr char GAME_TITLE[] = "game_title";
inline constexpr char TITLE_ID[] = "master_title_id";
inline constexpr char NO_OF_MATCHES[] = "no_of_matches";
inline constexpr char MOST_RECENT_TS[] = "most_recent_ts";
}  // namespace KestrelBridge_GroupRecommendationsConstants

namespace KestrelBridge_GroupMemberRecommendationsConstants {
// Names such as RECOMMENDATIONS and WEIGHT also exist in the namespace above. Qualify them where
// both sets are used, because a `using namespace` for both would make them ambiguous.
inline constexpr char RECOMMENDATIONS[] = "recs";
inline constexpr char MORE_RECOMMENDATIONS[] = "more_recs";
inline constexpr char TRACKING_URL[] = "tracking_url";
inline constexpr char PAGESIZE[] = "pageSize";
inline constexpr char ID[] = "id";
inline constexpr char WEIGHT[] = "wt";
inline constexpr char REASONS[] = "reasons";
inline constexpr char MUTUAL_FRIENDS[] = "mf";
inline constexpr char SHARED_GROUPS[] = "sg";
inline constexpr char PLAY_HISTORY[] = "play_history";
inline constexpr char PLATFORM_FRIENDS_OF_FRIENDS[] = "platformFriendsOfFriends";
inline constexpr char PLAYER_ID[] = "playerId";
inline constexpr char GAME_TITLE[] = "game_title";
inline constexpr char TITLE_ID[] = "master_title_id";
inline constexpr char NO_OF_MATCHES[] = "no_of_matches";
inline constexpr char MOST_RECENT_TS[] = "most_recent_ts";
}  // namespace KestrelBridge_GroupMemberRecommendationsConstants

namespace KestrelBridge_ValidateGroupNameConstants {
// These are sent to the SDK as numbers from 0 to 2, so a new order would change what is validated.
enum class ValidationChoice : int32_t { GROUP_NAME, GROUP_SHORT_NAME, ROLE_DISPLAY_NAME };
inline constexpr char VALIDATION_RESULT[] = "validationResult";
inline constexpr char VALIDATION_ERROR[] = "error";
inline constexpr char VALIDATION_ERROR_NAME[] = "name";
inline constexpr char VALIDATION_ERROR_CODE[] = "code";
inline constexpr char VALIDATION_ERROR_DESCRIPTION[] = "description";
}  // namespace KestrelBridge_ValidateGroupNameConstants

struct KestrelBridge_ValidateGroupNameRequest {
    std::string groupTypeId, validationString;
    // The empty braces mean 0, so a request that sets no choice checks a GROUP_NAME.
    KestrelBridge_ValidateGroupNameConstants::ValidationChoice validationChoice = {};
};

// Searches for groups, creates new ones, and fetches the groups of the player.
namespace KestrelBridge_GroupService {

using GroupDetailsCallback = KestrelBridge_GroupsGroup::GroupDetailsCallback;
using GroupListCallback = Larkhill::Callback<int32_t /*startIndex*/, int32_t /*count*/,
                                             const std::vector<GroupHandle>&, const KestrelErrorHandle&>;
using DetailedGroupListCallback =
    Larkhill::Callback<int32_t /*startIndex*/, int32_t /*count*/, const std::vector<DetailedGroupHandle>&,
                       const KestrelErrorHandle&>;
using GroupCreationCallback = Larkhill::Callback<const GroupHandle&, const KestrelErrorHandle&>;
using GroupRecommendationsCallback = Larkhill::Callback<const JsonNode&, const KestrelErrorHandle&>;
using ValidateGroupNameCallback =
    Larkhill::Callback<bool /*isValid*/, const JsonNode&, const KestrelErrorHandle&>;
using GroupMemberRecommendationsCallback = GroupRecommendationsCallback;

// The answer is a detailed group, on which GetDetails can be called without a further
// FetchDetails.
void FetchGroupById(const std::string& groupId, GroupDetailsCallback callback);
// These groups are plain handles, unlike those of the two functions below. Call FetchDetails on a
// group to get its details.
void FetchUserGroups(const std::string& typeId, int32_t startIndex, int32_t count,
                     GroupListCallback callback);
void FetchUserInvitations(int32_t startIndex, int32_t count, DetailedGroupListCallback callback);
void FetchUserJoinRequests(int32_t startIndex, int32_t count, DetailedGroupListCallback callback);
void CreateGroup(const std::string& name, const std::string& shortName, const std::string& typeId,
                 const std::string& password, GroupCreationCallback callback);
void HideGroupRecommendation(const std::string& groupId, GroupRecommendationsCallback callback);
// Fetches the player's groups of all types.
void FetchUserGroups(int32_t startIndex, int32_t count, GroupListCallback callback);
void CreateGroup(const KestrelBridge_GroupCreateParams& parameters, GroupCreationCallback callback);
void SearchGroup(const KestrelBridge_GroupSearchRequest& request, int32_t startIndex, int32_t count,
                 DetailedGroupListCallback callback);
void FetchGroupRecommendations(const KestrelBridge_GroupRecommendationsRequest& request,
                               GroupRecommendationsCallback callback);
// The callback has the same type as for recommended groups, so the compiler can't notice if the
// two are mixed up. The JSON keys differ, so use the constants made for member recommendations.
void FetchGroupMemberRecommendations(const KestrelBridge_GroupMemberRecommendationsRequest& request,
                                     GroupMemberRecommendationsCallback callback);
// Does nothing if the callback is empty, so don't count on a request being sent in that case.
void ValidateGroupName(const KestrelBridge_ValidateGroupNameRequest& request,
                       ValidateGroupNameCallback callback);

}  // namespace KestrelBridge_GroupService

}  // namespace Tallow
