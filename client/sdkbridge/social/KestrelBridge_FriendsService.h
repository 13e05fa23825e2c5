/*
 * Declares the requests that read and change the player's friends, invitations, and blocked and
 * muted users, together with the types of their answers. Every function of the service returns
 * nothing and takes a callback as its last argument, and the last parameter of that callback is an
 * error handle. User lists arrive as shared objects around native handles, consolidated friends as
 * plain structs, and recommendations as JSON that is read with the key constants below.
 */
#pragma once

#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

// Declared outside Tallow on purpose: inside the namespace it would be a different type from the
// SDK's global one.
struct KestrelNativeFriend;

namespace Tallow {

// One entry in a list of friends, of invitations, or of blocked or muted users.
class KestrelBridge_FriendsUser final : public NativeHandle<KestrelNativeFriend> {
  public:
    // Explicit, so that a raw pointer never turns into a handle object without this being visible
    // in the code.
    explicit KestrelBridge_FriendsUser(KestrelNativeFriend* pointer);

    std::string UserId() const;
    std::string DisplayName() const;
    std::string NickName() const;
};

// A friend on any platform.
struct KestrelBridge_KestrelConsolidatedFriend {
    // FromNative in the source file fills the members by position, so their order is part of the
    // contract. `platform` comes after `shareable`.
    std::string displayName, nickName, personaId, userId, extRef, avatarURL;
    bool shareable = false;
    std::string platform;

    std::string ToString() const;
};

namespace KestrelBridge_Friends2Error {
inline constexpr char ERROR_DOMAIN[] = "Friends2Error";
// The numbers run from 100 to 107 without gaps. Add new codes at the end, because one inserted
// earlier would renumber those after it. Other error enums use numbers of their own, so compare a
// code together with ERROR_DOMAIN.
enum class Code : int32_t {
    NETWORK_SERVICE_NOT_READY = 100,
    IDENTITY_SERVICE_NOT_READY,
    ENVIRONMENT_SERVICE_NOT_READY,
    ENVIRONMENT_CONFIGURATION_MISSING,
    HTTP_ERROR,
    UNEXPECTED_SERVER_RESPONSE_STRUCTURE,
    JSON_PARSE_ERROR,
    SERVER_RESPONDED_WITH_ERROR,
};
}  // namespace KestrelBridge_Friends2Error

// The keys of the answer to a request for recommended friends.
namespace KestrelBridge_FriendsRecommendationsConstants {
// These strings have to match the keys in the JSON exactly. Some differ from their constant's
// name, such as "wt" for WEIGHT or "master_title_id" for TITLE_ID, so use the constants instead of
// deriving a key from the name.
inline constexpr char RECOMMENDATIONS[] = "recs";
inline constexpr char PAGESIZE[] = "pageSize";
inline constexpr char ID[] = "id";
inline constexpr char WEIGHT[] = "wt";
inline constexpr char REASONS[] = "reasons";
inline constexpr char MUTUAL_FRIENDS[] = "mf";
inline constexpr char SHARED_GROUPS[] = "sg";
inline constexpr char PLAY_HISTORY[] = "play_history";
inline constexpr char GAME_TITLE[] = "game_title";
inline constexpr char TITLE_ID[] = "master_title_id";
inline constexpr char NO_OF_MATCHES[] = "no_of_matches";
inline constexpr char MOST_RECENT_TS[] = "most_recent_ts";
}  // namespace KestrelBridge_FriendsRecommendationsConstants

namespace KestrelBridge_FriendsService {

using GenericCallback = Larkhill::Callback<const KestrelErrorHandle&>;
using UserListCallback = Larkhill::Callback<int32_t /*startIndex*/, int32_t /*count*/, int32_t /*totalCount*/,
                                            const std::vector<std::shared_ptr<KestrelBridge_FriendsUser>>&,
                                            const KestrelErrorHandle&>;
using CheckFriendshipCallback = Larkhill::Callback<bool /*isFriend*/, const KestrelErrorHandle&>;
using ConsolidatedFriendsListCallback =
    Larkhill::Callback<const std::vector<KestrelBridge_KestrelConsolidatedFriend>&,
                       const KestrelErrorHandle&>;
using FriendRecommendationsCallback = Larkhill::Callback<const JsonNode&, const KestrelErrorHandle&>;

void FetchConsolidatedFriendList(const std::vector<std::string>& platforms,
                                 ConsolidatedFriendsListCallback callback);
// The callback receives a start index and a count besides the total, so a receiver need not
// remember which part of the list it asked for.
void FetchFriendList(int32_t startIndex, int32_t count, bool withDisplayNames, UserListCallback callback);
void FetchInboundInvitations(int32_t startIndex, int32_t count, bool withDisplayNames,
                             UserListCallback callback);
void FetchOutboundInvitations(int32_t startIndex, int32_t count, bool withDisplayNames,
                              UserListCallback callback);
void FetchBlockedUserList(int32_t startIndex, int32_t count, bool withDisplayNames,
                          UserListCallback callback);
void FetchMutedUserList(int32_t startIndex, int32_t count, bool withDisplayNames, UserListCallback callback);
void CheckFriendship(const std::string& userId, CheckFriendshipCallback callback);
void SendInvitation(const std::string& userId, GenericCallback callback);
void CancelOutboundInvitation(const std::string& userId, GenericCallback callback);
void DeleteFriend(const std::string& userId, GenericCallback callback);
void AcceptInvitation(const std::string& userId, GenericCallback callback);
void DeclineInvitation(const std::string& userId, GenericCallback callback);
void BlockUser(const std::string& userId, GenericCallback callback);
void UnblockUser(const std::string& userId, GenericCallback callback);
void MuteUser(const std::string& userId, GenericCallback callback);
void UnmuteUser(const std::string& userId, GenericCallback callback);
// Takes a page size but no start index, so a caller cannot choose a later page here as it can with
// the user lists.
void FetchFriendRecommendations(int32_t pageSize, const std::string& recommendationModel,
                                FriendRecommendationsCallback callback);
void HideFriendRecommendation(const std::string& userId, FriendRecommendationsCallback callback);

}  // namespace KestrelBridge_FriendsService

}  // namespace Tallow
