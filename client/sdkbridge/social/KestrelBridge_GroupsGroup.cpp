/*
 * Carries out the operations on one group through the SDK and converts the data both ways. An
 * operation gets the native group from Hold, lends its texts to the SDK and gives the callback to
 * Receive and Keep; the result comes through that callback. ToRole and the FromNative functions
 * read the arrays in answers, and LendRole goes the opposite way for roles that are sent. The
 * getters return their result directly and read memory that has to be freed afterwards.
 * MarshalType tells the converters which of the two kinds of memory they read.
 */
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

#include "client/sdkbridge/social/SocialMarshal.h"

// Call Hold for all handles before you create an argument that the SDK takes over and frees. Hold throws if a
// handle is closed, and then nobody would free an argument that was created before.
namespace Tallow {

using MarshalUtility::MarshalType;

// Serves both the roles in a callback and the roles that GetDetails receives. Pass `type` on to
// each read, because it tells the reader whether the memory came as a return value, which must be
// freed, or as a callback's argument.
static KestrelBridge_GroupsGroupRole ToRole(const KestrelBridge_GroupsGroupRoleImpl& native,
                                            MarshalType type) {
    using MarshalUtility::ReadText;
    // The list follows the member order of KestrelBridge_GroupsGroupRole. The first five are all
    // texts, so the compiler would not notice if two changed places.
    return {ReadText(native.maxICanBan, type),
            ReadText(native.maxICanKick, type),
            ReadText(native.maxICanPromote, type),
            ReadText(native.maxICanDemote, type),
            ReadText(native.name, type),
            MarshalUtility::ConvertPtrToStringArray(native.activities, type),
            native.obsoleted != 0};
}

// The parts of the result have different owners. Its texts belong to `role`, which must outlive
// the call, while the activities are a new array that the SDK takes over. So use the result
// directly in one SDK call, and only after Hold.
static KestrelBridge_GroupsGroupRoleImpl LendRole(const KestrelBridge_GroupsGroupRole& role) {
    // Takes the text by reference, because a copy would be destroyed on return and leave a
    // dangling pointer. The cast is needed because the native fields are char* without const.
    const auto lend = [](const std::string& text) { return const_cast<char*>(text.c_str()); };
    return {lend(role.maxICanBan),
            lend(role.maxICanKick),
            lend(role.maxICanPromote),
            lend(role.maxICanDemote),
            lend(role.name),
            MarshalUtility::ConvertArrayToPtr(role.activities),
            role.obsoleted};
}

// The As argument carries no data. It only picks the overload by the type that is wanted.
static std::vector<KestrelBridge_GroupsGroupRole> FromNative(As<std::vector<KestrelBridge_GroupsGroupRole>>,
                                                             KestrelBridge_GroupsGroupRoleArray array) {
    return MarshalUtility::ConvertPtrToArray(array.size, array.roles, MarshalType::CallbackParam, ToRole);
}

static std::vector<KestrelBridge_GroupsGroupUser> FromNative(As<std::vector<KestrelBridge_GroupsGroupUser>>,
                                                             KestrelBridge_GroupsGroupUserArray array) {
    const auto read = [](const NativeGroupUser& user, MarshalType type) {
        using MarshalUtility::ReadText;
        return KestrelBridge_GroupsGroupUser{ReadText(user.userId, type), ReadText(user.invitedBy, type),
                                             ReadText(user.keelholdId, type), user.timestamp,
                                             ReadText(user.role, type)};
    };
    return MarshalUtility::ConvertPtrToArray(array.size, array.users, MarshalType::CallbackParam, read);
}

// The text goes through PlayersText::Description. Read `attributes` directly if you need the
// stored value itself or must tell a missing attribute from an empty one.
std::string KestrelBridge_GroupsGroupDetails::Attribute(const std::string& key) const {
    const auto found = attributes.find(key);
    return found == attributes.end() ? "" : PlayersText::Description(found->second);
}

// Asks the SDK for a native struct and turns each part into a plain value. Reading a part also
// frees it, so read each pointer exactly once: left out, it would leak, and read twice, it would
// be used after it was freed. The result no longer depends on the group's handle.
KestrelBridge_GroupsGroupDetails KestrelBridge_GroupsDetailedGroup::GetDetails() const {
    constexpr MarshalType kOurs = MarshalType::ReturnValue;
    const KestrelBridge_GroupsGroupDetailsImpl native = sdk.DetailedGroup_getDetails(Hold(*this));
    // `attributes` is left out between groupTypeId and roles, so it starts empty and is filled
    // below. Designated initializers must keep the order of the struct's members.
    KestrelBridge_GroupsGroupDetails details{
        .creator = native.creator,
        .dateCreated = native.dateCreated,
        .size = native.size,
        .maxSize = native.maxSize,
        .lastAccessDate = native.lastAccessDate,
        .groupTypeId = MarshalUtility::ReadText(native.groupTypeId),
        .roles =
            MarshalUtility::ConvertPtrToArray(native.rolesArray.size, native.rolesArray.roles, kOurs, ToRole),
        .hasOverridenJoinOptions = native.hasOverriddenJoinOptions != 0,
        .isFreeJoin = native.isFreeJoin != 0,
        .canInviteToJoin = native.canInviteToJoin != 0,
        .isPasswordProtected = native.isPasswordProtected != 0,
        .canUserRequestMembership = native.canUserRequestMembership != 0,
        .shortName = PlayersText::Name(ReadPlayersText(native.shortName)),
        .inviteURLKey = MarshalUtility::ReadText(native.inviteURLKey),
        .totalSearchFriendsCount = native.totalSearchFriendsCount,
        .searchFriendsList = MarshalUtility::ConvertPtrToStringArray(native.searchFriendsList, kOurs),
    };
    // Converts the attributes last, because this may throw. By now, all other parts of `native` have been
    // freed.
    details.attributes = MarshalUtility::ConvertMapToDictionary(native.attributes, kOurs);
    return details;
}

// The base class gets the SDK's dispose function together with the pointer, so this object takes
// charge of the native group. Detailed groups inherit this constructor and use the same function.
KestrelBridge_GroupsGroup::KestrelBridge_GroupsGroup(KestrelNativeGroup* pointer)
    : NativeHandle(pointer, sdk.GroupsGroup_Dispose) {}

std::string KestrelBridge_GroupsGroup::GetGroupId() const {
    return MarshalUtility::ReadText(sdk.Group_getGroupId(Hold(*this)));
}

// The text goes through PlayersText::Name, so it need not equal the text that the SDK returned.
// Compare groups by GetGroupId, which leaves out this step.
std::string KestrelBridge_GroupsGroup::GetGroupName() const {
    return PlayersText::Name(ReadPlayersText(sdk.Group_getGroupName(Hold(*this))));
}

std::string KestrelBridge_GroupsGroup::GetRole() const {
    return MarshalUtility::ReadText(sdk.Group_getRole(Hold(*this)));
}

// The SDK reports the four options as separate bools, while the caller's callback takes them as
// one struct. So the SDK gets an adapter that packs them and then calls the caller's callback.
void KestrelBridge_GroupsGroup::FetchJoinOptions(GroupJoinOptionsCallback callback) {
    using Flags = Larkhill::Callback<const GroupHandle&, bool, bool, bool, bool, const KestrelErrorHandle&>;
    // The callback is moved into the adapter so that it still exists if the answer arrives after
    // this function has returned. `mutable` lets the adapter call it as a non-const object.
    Flags onFlags = [callback = std::move(callback)](const GroupHandle& group, bool isFree, bool canInvite,
                                                     bool hasPassword, bool canRequest,
                                                     const KestrelErrorHandle& error) mutable {
        // The order matches the members of KestrelBridge_GroupJoinOptions. The flags true, false,
        // false, true set isFreeJoin and canUserRequestMembership.
        callback(group, {isFree, canInvite, hasPassword, canRequest}, error);
    };
    sdk.Group_fetchJoinOptions(Hold(*this), Receive<Flags>, Keep(onFlags));
}

void KestrelBridge_GroupsGroup::FetchDetails(GroupDetailsCallback callback) {
    sdk.Group_fetchDetails(Hold(*this), Receive<GroupDetailsCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::FetchMembers(int32_t startIndex, int32_t count,
                                             GroupUserListCallback callback) {
    sdk.Group_fetchMembers(Hold(*this), startIndex, count, Receive<GroupUserListCallback>, Keep(callback));
}

// Answers with a detailed group beside the users, so a caller who needs both can do without a
// separate FetchDetails.
void KestrelBridge_GroupsGroup::FetchMembersWithDetails(int32_t startIndex, int32_t count,
                                                        GroupDetailsUserListCallback callback) {
    sdk.Group_fetchMembersWithDetails(Hold(*this), startIndex, count, Receive<GroupDetailsUserListCallback>,
                                      Keep(callback));
}

// An answer without an error need not mean that the player is a member. The
// KestrelBridge_JoinResult in the callback can also be PENDING_APPROVAL.
void KestrelBridge_GroupsGroup::Join(const OptionalText& password, const OptionalText& inviteUrlKey,
                                     GroupJoinCallback callback) {
    sdk.Group_join(Hold(*this), password.c_str(), inviteUrlKey.c_str(), Receive<GroupJoinCallback>,
                   Keep(callback));
}

void KestrelBridge_GroupsGroup::Leave(GroupUserCallback callback) {
    sdk.Group_leave(Hold(*this), Receive<GroupUserCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::AddUser(const std::string& userId, const OptionalText& password,
                                        GroupJoinCallback callback) {
    sdk.Group_addUser(Hold(*this), userId.c_str(), password.c_str(), Receive<GroupJoinCallback>,
                      Keep(callback));
}

void KestrelBridge_GroupsGroup::RemoveUser(const std::string& userId, GroupUserCallback callback) {
    sdk.Group_removeUser(Hold(*this), userId.c_str(), Receive<GroupUserCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::InviteUser(const std::string& userId, GroupUserCallback callback) {
    sdk.Group_inviteUser(Hold(*this), userId.c_str(), Receive<GroupUserCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::InviteUsers(const std::vector<std::string>& userIds,
                                            GroupUserBatchCallback callback) {
    // Hold needs a statement of its own here. C++ doesn't fix the order in which the arguments of
    // a call are evaluated, so the array could be created first and leak if Hold then throws.
    const auto group = Hold(*this);
    sdk.Group_inviteUsers(group, MarshalUtility::ConvertArrayToPtr(userIds), Receive<GroupUserBatchCallback>,
                          Keep(callback));
}

void KestrelBridge_GroupsGroup::FetchInvitations(int32_t startIndex, int32_t count,
                                                 GroupUserListCallback callback) {
    sdk.Group_fetchInvitations(Hold(*this), startIndex, count, Receive<GroupUserListCallback>,
                               Keep(callback));
}

void KestrelBridge_GroupsGroup::CancelInvitation(const std::string& userId, GroupUserCallback callback) {
    sdk.Group_cancelInvitation(Hold(*this), userId.c_str(), Receive<GroupUserCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::FetchJoinRequests(int32_t startIndex, int32_t count,
                                                  GroupUserListCallback callback) {
    sdk.Group_fetchJoinRequests(Hold(*this), startIndex, count, Receive<GroupUserListCallback>,
                                Keep(callback));
}

void KestrelBridge_GroupsGroup::ApproveJoinRequest(const std::string& userId, GroupUserCallback callback) {
    sdk.Group_approveJoinRequest(Hold(*this), userId.c_str(), Receive<GroupUserCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::DenyJoinRequest(const std::string& userId, GroupUserCallback callback) {
    sdk.Group_denyJoinRequest(Hold(*this), userId.c_str(), Receive<GroupUserCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::CancelJoinRequest(GroupUserCallback callback) {
    sdk.Group_cancelJoinRequest(Hold(*this), Receive<GroupUserCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::FetchBannedUsers(int32_t startIndex, int32_t count,
                                                 GroupUserListCallback callback) {
    sdk.Group_fetchBannedUsers(Hold(*this), startIndex, count, Receive<GroupUserListCallback>,
                               Keep(callback));
}

void KestrelBridge_GroupsGroup::BanUser(const std::string& userId, GroupUserCallback callback) {
    sdk.Group_banUser(Hold(*this), userId.c_str(), Receive<GroupUserCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::UnbanUser(const std::string& userId, GroupUserCallback callback) {
    sdk.Group_unbanUser(Hold(*this), userId.c_str(), Receive<GroupUserCallback>, Keep(callback));
}

// Only asks the SDK to remove the group. It doesn't close this object's own handle.
void KestrelBridge_GroupsGroup::Remove(GenericCallback callback) {
    sdk.Group_remove(Hold(*this), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::SetAttribute(const std::string& key, const std::string& value,
                                             GenericCallback callback) {
    sdk.Group_setAttribute(Hold(*this), key.c_str(), value.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::SetAttributes(const KestrelTextMap& attributes, GenericCallback callback) {
    // Comes before the map is created, for the same reason as in InviteUsers.
    const auto group = Hold(*this);
    sdk.Group_setAttributes(group, MarshalUtility::ConvertDictionaryToMap(attributes),
                            Receive<GenericCallback>, Keep(callback));
}

// Sends all four options together, so a caller who wants to change one must pass the current
// values of the others, which FetchJoinOptions delivers.
void KestrelBridge_GroupsGroup::UpdateJoinOptions(bool isFreeJoin, bool canInviteToJoin,
                                                  bool isPasswordProtected, bool canUserRequestMembership,
                                                  GenericCallback callback) {
    sdk.Group_updateJoinOptions(Hold(*this), isFreeJoin, canInviteToJoin, isPasswordProtected,
                                canUserRequestMembership, Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::UpdateName(const std::string& name, GenericCallback callback) {
    sdk.Group_updateName(Hold(*this), name.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::UpdateShortName(const std::string& shortName, GenericCallback callback) {
    sdk.Group_updateShortName(Hold(*this), shortName.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::UpdatePassword(const std::string& password, GenericCallback callback) {
    sdk.Group_updatePassword(Hold(*this), password.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::GenerateJoinURL(GroupJoinURLCallback callback) {
    sdk.Group_generateJoinURL(Hold(*this), Receive<GroupJoinURLCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::FetchJoinURL(GroupJoinURLCallback callback) {
    sdk.Group_fetchJoinURL(Hold(*this), Receive<GroupJoinURLCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::FetchRoles(GroupRolesCallback callback) {
    sdk.Group_fetchRoles(Hold(*this), Receive<GroupRolesCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::UpdateDefaultRole(const std::string& defaultRole, GenericCallback callback) {
    sdk.Group_updateDefaultRole(Hold(*this), defaultRole.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::AddRole(const KestrelBridge_GroupsGroupRole& role,
                                        const std::string& afterRoleName, GenericCallback callback) {
    // LendRole creates the array of activities, so Hold must have succeeded before it runs.
    const auto group = Hold(*this);
    sdk.Group_addRole(group, LendRole(role), afterRoleName.c_str(), Receive<GenericCallback>, Keep(callback));
}

// No separate argument says which role is meant; `role.name` is the only name that is sent. The
// whole role goes along, so start from one that FetchRoles has delivered and change only what you
// need.
void KestrelBridge_GroupsGroup::UpdateRole(const KestrelBridge_GroupsGroupRole& role,
                                           GenericCallback callback) {
    const auto group = Hold(*this);
    sdk.Group_updateRole(group, LendRole(role), Receive<GenericCallback>, Keep(callback));
}

// No roles are compared here. `allowDemotion` is passed on, and the callback's error handle
// reports how the request ended.
void KestrelBridge_GroupsGroup::UpdateUserRole(const std::string& userId, const std::string& role,
                                               bool allowDemotion, GenericCallback callback) {
    sdk.Group_updateUserRole(Hold(*this), userId.c_str(), role.c_str(), allowDemotion,
                             Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_GroupsGroup::UpdateUserRole(const std::string& userId, const std::string& role,
                                               GenericCallback callback) {
    UpdateUserRole(userId, role, false, std::move(callback));
}

}  // namespace Tallow
