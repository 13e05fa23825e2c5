/*
 * Defines what the C++ code sees of a group: a class that wraps the native group, plain structs
 * for its users, roles and details, and the error codes. The Get functions of
 * KestrelBridge_GroupsGroup return their result directly, while its other operations report
 * through a callback that ends with an error handle. A plain group offers no details; FetchDetails
 * brings a KestrelBridge_GroupsDetailedGroup, from which GetDetails copies them into a struct.
 */
#pragma once

#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/core/KestrelValue.h"

// Declared but not defined, because the code here handles this type only through pointers. It
// belongs to the global namespace; inside Tallow this line would declare a different type.
struct KestrelNativeGroup;

namespace Tallow {

// Declared early because the handles below, and the callbacks inside the class, need the names.
class KestrelBridge_GroupsGroup;
class KestrelBridge_GroupsDetailedGroup;
// Each answer of the SDK brings a new handle, even for the same group.
using GroupHandle = std::shared_ptr<KestrelBridge_GroupsGroup>;
using DetailedGroupHandle = std::shared_ptr<KestrelBridge_GroupsDetailedGroup>;

// The member order matters, because FetchJoinOptions fills the struct by position from four bools.
struct KestrelBridge_GroupJoinOptions {
    bool isFreeJoin = false;
    bool canInviteToJoin = false;
    // Only a flag; the password itself is sent with UpdatePassword.
    bool isPasswordProtected = false;
    bool canUserRequestMembership = false;

    bool operator==(const KestrelBridge_GroupJoinOptions&) const = default;
};

enum class KestrelBridge_JoinResult : int32_t { JOINED, PENDING_APPROVAL, ERROR };

// A user who is a member, is invited, asks to join or is banned.
struct KestrelBridge_GroupsGroupUser {
    std::string userId;  // a persona id
    std::string invitedBy;
    std::string keelholdId;
    int64_t timestamp = 0;
    std::string role;

    // Two entries are equal if they name the same user, even if role or timestamp differ. That
    // suits a search for a user in a list, but it doesn't show whether an entry has changed.
    bool operator==(const KestrelBridge_GroupsGroupUser& other) const { return userId == other.userId; }
};

// Used both to read roles and to send them with AddRole and UpdateRole. ToRole and LendRole work
// by position, so a new or moved member needs a change there as well.
struct KestrelBridge_GroupsGroupRole {
    std::string maxICanBan, maxICanKick, maxICanPromote, maxICanDemote;
    std::string name;
    std::vector<std::string> activities;
    bool obsoleted = false;
};

// A copy that is not updated when the group changes.
struct KestrelBridge_GroupsGroupDetails {
    int64_t creator = 0, dateCreated = 0, size = 0, maxSize = 0, lastAccessDate = 0;
    std::string groupTypeId;
    // Holds the values without the PlayersText step that Attribute() applies.
    KestrelTextMap attributes;
    std::vector<KestrelBridge_GroupsGroupRole> roles;
    bool hasOverridenJoinOptions = false;
    bool isFreeJoin = false, canInviteToJoin = false, isPasswordProtected = false,
         canUserRequestMembership = false;
    // Has already been through PlayersText::Name, unlike groupTypeId and inviteURLKey.
    std::string shortName;
    std::string inviteURLKey;
    int32_t totalSearchFriendsCount = 0;
    std::vector<std::string> searchFriendsList;

    std::string Attribute(const std::string& key) const;  // empty if the group lacks the attribute
};

namespace KestrelBridge_GroupError {
inline constexpr char ERROR_DOMAIN[] = "GroupError";
// Only the first code is written out and the others count up from it, so ROLE_DOESNT_EXIST is 107
// and GROUP_DOESNT_EXIST is 108. A new code in the middle would shift those after it.
enum class Code : int32_t {
    OBSOLETE_GROUP = 100,
    NETWORK_SERVICE_NOT_READY,
    IDENTITY_SERVICE_NOT_READY,
    ENVIRONMENT_SERVICE_NOT_READY,
    ENVIRONMENT_CONFIGURATION_MISSING,
    UNEXPECTED_SERVER_RESPONSE_STRUCTURE,
    JSON_PARSE_ERROR,
    ROLE_DOESNT_EXIST,
    GROUP_DOESNT_EXIST,
};
}  // namespace KestrelBridge_GroupError

// The domain of the errors that the groups server reports. The server defines the codes of these errors.
namespace KestrelBridge_GroupServerError {
// Check the domain before the code, because the same number can mean something else in
// KestrelBridge_GroupError.
inline constexpr char ERROR_DOMAIN[] = "GroupServerError";
}

// One group of players, such as a club. The functions read and change the group through the SDK's groups
// service.
class KestrelBridge_GroupsGroup : public NativeHandle<KestrelNativeGroup> {
  public:
    using GenericCallback = Larkhill::Callback<const KestrelErrorHandle&>;
    using GroupDetailsCallback = Larkhill::Callback<const DetailedGroupHandle&, const KestrelErrorHandle&>;
    using GroupJoinOptionsCallback =
        Larkhill::Callback<const GroupHandle&, KestrelBridge_GroupJoinOptions, const KestrelErrorHandle&>;
    using GroupUserCallback =
        Larkhill::Callback<const GroupHandle&, const std::string& /*userId*/, const KestrelErrorHandle&>;
    using GroupUserBatchCallback =
        Larkhill::Callback<const GroupHandle&, const std::vector<std::string>& /*userIds*/,
                           const KestrelErrorHandle&>;
    using GroupJoinCallback = Larkhill::Callback<const GroupHandle&, const std::string& /*userId*/,
                                                 KestrelBridge_JoinResult, const KestrelErrorHandle&>;
    using GroupUserListCallback =
        Larkhill::Callback<const GroupHandle&, int32_t /*startIndex*/, int32_t /*count*/,
                           const std::vector<KestrelBridge_GroupsGroupUser>&, const KestrelErrorHandle&>;
    using GroupDetailsUserListCallback =
        Larkhill::Callback<const DetailedGroupHandle&, int32_t /*startIndex*/, int32_t /*count*/,
                           const std::vector<KestrelBridge_GroupsGroupUser>&, const KestrelErrorHandle&>;
    using GroupJoinURLCallback =
        Larkhill::Callback<const GroupHandle&, const std::string& /*url*/, const KestrelErrorHandle&>;
    using GroupRolesCallback =
        Larkhill::Callback<const GroupHandle&, const std::string& /*defaultRole*/,
                           const std::vector<KestrelBridge_GroupsGroupRole>&, const KestrelErrorHandle&>;

    // `explicit` keeps a raw pointer from turning into a group by accident. Wrap each pointer only
    // once, because each object takes charge of the one it gets.
    explicit KestrelBridge_GroupsGroup(KestrelNativeGroup* pointer);

    std::string GetGroupId() const;
    std::string GetGroupName() const;
    std::string GetRole() const;  // the player's role in the group

    void FetchJoinOptions(GroupJoinOptionsCallback callback);
    // The details belong to the handle that the callback gets. This object remains a plain group.
    void FetchDetails(GroupDetailsCallback callback);
    void FetchMembers(int32_t startIndex, int32_t count, GroupUserListCallback callback);
    void FetchMembersWithDetails(int32_t startIndex, int32_t count, GroupDetailsUserListCallback callback);
    void Join(const OptionalText& password, const OptionalText& inviteUrlKey, GroupJoinCallback callback);
    void Leave(GroupUserCallback callback);
    // Reports a KestrelBridge_JoinResult as Join does, so check that and not just the error.
    void AddUser(const std::string& userId, const OptionalText& password, GroupJoinCallback callback);
    void RemoveUser(const std::string& userId, GroupUserCallback callback);
    void InviteUser(const std::string& userId, GroupUserCallback callback);
    void InviteUsers(const std::vector<std::string>& userIds, GroupUserBatchCallback callback);
    void FetchInvitations(int32_t startIndex, int32_t count, GroupUserListCallback callback);
    void CancelInvitation(const std::string& userId, GroupUserCallback callback);
    void FetchJoinRequests(int32_t startIndex, int32_t count, GroupUserListCallback callback);
    void ApproveJoinRequest(const std::string& userId, GroupUserCallback callback);
    void DenyJoinRequest(const std::string& userId, GroupUserCallback callback);
    void CancelJoinRequest(GroupUserCallback callback);
    void FetchBannedUsers(int32_t startIndex, int32_t count, GroupUserListCallback callback);
    void BanUser(const std::string& userId, GroupUserCallback callback);
    void UnbanUser(const std::string& userId, GroupUserCallback callback);
    void Remove(GenericCallback callback);
    void SetAttribute(const std::string& key, const std::string& value, GenericCallback callback);
    void SetAttributes(const KestrelTextMap& attributes, GenericCallback callback);
    // Four bools in a row are easy to mix up. Their order is that of
    // KestrelBridge_GroupJoinOptions.
    void UpdateJoinOptions(bool isFreeJoin, bool canInviteToJoin, bool isPasswordProtected,
                           bool canUserRequestMembership, GenericCallback callback);
    void UpdateName(const std::string& name, GenericCallback callback);
    void UpdateShortName(const std::string& shortName, GenericCallback callback);
    void UpdatePassword(const std::string& password, GenericCallback callback);
    void GenerateJoinURL(GroupJoinURLCallback callback);
    void FetchJoinURL(GroupJoinURLCallback callback);
    void FetchRoles(GroupRolesCallback callback);
    void UpdateDefaultRole(const std::string& defaultRole, GenericCallback callback);
    void AddRole(const KestrelBridge_GroupsGroupRole& role, const std::string& afterRoleName,
                 GenericCallback callback);
    void UpdateRole(const KestrelBridge_GroupsGroupRole& role, GenericCallback callback);
    void UpdateUserRole(const std::string& userId, const std::string& role, bool allowDemotion,
                        GenericCallback callback);
    // This version can't demote a user. To allow that, call the version with `allowDemotion`.
    void UpdateUserRole(const std::string& userId, const std::string& role, GenericCallback callback);
};

// A group that the SDK has returned together with its details.
class KestrelBridge_GroupsDetailedGroup final : public KestrelBridge_GroupsGroup {
  public:
    using KestrelBridge_GroupsGroup::KestrelBridge_GroupsGroup;

    // Calls the SDK and converts all the details each time, so keep the result if you need several
    // values.
    KestrelBridge_GroupsGroupDetails GetDetails() const;
};

}  // namespace Tallow
