#include "sdk/kestrel/clubs/ClubWorld.h"
#include "sdk/kestrel/core/Values.h"

// The functions of the SDK's C interface that read or change one club.
namespace Kestrel {

namespace {

constexpr int kMember = 1, kElder = 2, kCoLeader = 3;
constexpr int32_t kJoined = 0, kPendingApproval = 1, kJoinError = 2;

constexpr ClubRefusal kNotAllowed{20001, "The player's role does not allow that"};
constexpr ClubRefusal kNoSuchUser{20002, "There is no such user in the group"};
constexpr ClubRefusal kClubIsFull{20003, "The group is full"};
constexpr ClubRefusal kHasAClub{20004, "The user is in a group already"};
constexpr ClubRefusal kClubIsClosed{20006, "The group takes nobody; the stand-in knows no passwords"};
constexpr ClubRefusal kNoSuchRole{107, "There is no such role", "GroupError"};

using Deed = std::function<void(ClubWorld&, Club&)>;

// Returns the rank of the player's role in the club. Throws if the rank is below `least`.
int RequireRank(Club& club, int least) {
    const ClubUser* player = club.Member(PlayerId());
    if (!player || RankOf(player->role) < least) throw kNotAllowed;
    return RankOf(player->role);
}

ClubUser& RequireMember(Club& club, const std::string& personaId) {
    if (!club.Member(personaId)) throw kNoSuchUser;
    return *club.Member(personaId);
}

void RequireRequest(const Club& club, const std::string& personaId) {
    if (std::ranges::count(club.requests, personaId, &ClubUser::id) == 0) throw kNoSuchUser;
}

void RequireRoom(const ClubWorld& world, const Club& club, const std::string& personaId) {
    if (world.ClubOf(personaId)) throw kHasAClub;
    if (club.IsFull()) throw kClubIsFull;
}

void DropRequest(Club& club, const std::string& personaId) {
    RequireRequest(club, personaId);
    std::erase_if(club.requests, [&](const ClubUser& request) { return request.id == personaId; });
}

// Calls `deed` with the group's club, and then `answer` with a new reference to the group. Calls `answer`
// even if `deed` throws.
void OnClub(const char* entry, KestrelNativeGroup* group, void* data, Deed deed,
            std::function<void(KestrelNativeGroup*, KestrelNativeError*)> answer) {
    const auto known = group ? group->club : std::make_shared<Club>();
    const auto work = [known, deed] {
        const auto world = Use<ClubWorld>();
        const auto club = world->Find(known->id);
        if (!club) throw kNoSuchClub;
        deed(world.state, *club);
    };
    Attempt(entry, data, work, [known, answer](KestrelNativeError* error) {
        const auto club = Use<ClubWorld>()->Find(known->id);
        answer(new KestrelNativeGroup{club ? club : known}, error);
    });
}

Deed AndSave(Deed deed) {
    return [deed](ClubWorld& world, Club& club) { world.Change([&] { deed(world, club); }); };
}

void ChangeClub(const char* entry, KestrelNativeGroup* group, KestrelOutcomeCallback callback, void* data,
                Deed deed) {
    OnClub(entry, group, data, AndSave(deed), [=](KestrelNativeGroup* answered, KestrelNativeError* error) {
        delete answered;
        callback(error, data);
    });
}

void EditClub(const char* entry, KestrelNativeGroup* group, KestrelOutcomeCallback callback, void* data,
              std::function<void(Club&)> edit) {
    ChangeClub(entry, group, callback, data, [edit](ClubWorld&, Club& club) {
        RequireRank(club, kCoLeader);
        edit(club);
    });
}

void ChangeUser(const char* entry, KestrelNativeGroup* group, const std::string& userId,
                KestrelGroupTextCallback callback, void* data,
                std::function<void(ClubWorld&, Club&, const std::string&)> deed) {
    OnClub(entry, group, data, AndSave([=](ClubWorld& world, Club& club) { deed(world, club, userId); }),
           [=](KestrelNativeGroup* answered, KestrelNativeError* error) {
               callback(answered, userId.c_str(), error, data);
           });
}

void ListUsers(const char* entry, KestrelNativeGroup* group, std::vector<ClubUser> Club::* list,
               int32_t start, int32_t count, KestrelGroupUsersCallback callback, void* data) {
    const auto check = [list](ClubWorld&, Club& club) {
        if (list == &Club::requests) RequireRank(club, kElder);
    };
    OnClub(entry, group, data, check, [=](KestrelNativeGroup* answered, KestrelNativeError* error) {
        const std::vector<ClubUser> page = PageOf(*answered->club.*list, start, error ? 0 : count);
        std::vector<NativeGroupUser> users;
        for (const ClubUser& user : page)
            users.push_back({.userId = Lend(user.id),
                             .keelholdId = Lend(user.id),
                             .timestamp = user.since,
                             .role = Lend(user.role)});
        const int32_t size = users.size();
        callback(answered, start, size, {size, NewArray(users)}, error, data);
    });
}

KestrelBridge_GroupsGroupRoleArray NewRoles() {
    // Each row has a role, the highest role that it may kick, and the highest role that it may promote
    // members to or demote them from.
    constexpr const char* kRoles[][3] = {{"Leader", "Co-Leader", "Co-Leader"},
                                         {"Co-Leader", "Elder", "Elder"},
                                         {"Elder", "Member", ""},
                                         {"Member", "", ""}};
    std::vector<KestrelBridge_GroupsGroupRoleImpl> roles;
    for (const auto& [name, kick, change] : kRoles)
        roles.push_back({NewText(kick), NewText(kick), NewText(change), NewText(change), NewText(name)});
    return {static_cast<int32_t>(roles.size()), NewArray(roles)};
}

}  // namespace

extern "C" {

void KestrelBridge_GroupsGroup_Dispose(KestrelNativeGroup* group) { delete group; }

char* KestrelBridge_Group_getGroupId(KestrelNativeGroup* group) {
    return group ? NewText(group->club->id) : nullptr;
}

char* KestrelBridge_Group_getGroupName(KestrelNativeGroup* group) {
    const auto lock = Lock();
    return group ? NewText(group->club->name) : nullptr;
}

char* KestrelBridge_Group_getRole(KestrelNativeGroup* group) {
    const auto lock = Lock();
    const ClubUser* player = group ? group->club->Member(PlayerId()) : nullptr;
    return player ? NewText(player->role) : nullptr;
}

KestrelBridge_GroupsGroupDetailsImpl KestrelBridge_DetailedGroup_getDetails(KestrelNativeGroup* group) {
    if (!group) return {};
    const auto lock = Lock();
    const Club& club = *group->club;
    return {
        .dateCreated = club.created,
        .size = std::ssize(club.members),
        .maxSize = club.maxSize,
        .lastAccessDate = club.chat.empty() ? club.created : club.chat.back().time,
        .groupTypeId = NewText(club.typeId),
        .attributes = NewMap(club.attributes),
        .rolesArray = NewRoles(),
        .hasOverriddenJoinOptions = true,
        .isFreeJoin = club.isFreeJoin,
        .canInviteToJoin = club.canInvite,
        .isPasswordProtected = club.hasPassword,
        .canUserRequestMembership = club.canRequest,
        .shortName = NewText(club.shortName),
    };
}

void KestrelBridge_Group_fetchDetails(KestrelNativeGroup* group, KestrelGroupCallback callback, void* data) {
    OnClub(
        __func__, group, data, [](ClubWorld&, Club&) {},
        [=](KestrelNativeGroup* answered, KestrelNativeError* error) { callback(answered, error, data); });
}

void KestrelBridge_Group_fetchJoinOptions(KestrelNativeGroup* group, KestrelJoinOptionsCallback callback,
                                          void* data) {
    OnClub(
        __func__, group, data, [](ClubWorld&, Club&) {},
        [=](KestrelNativeGroup* answered, KestrelNativeError* error) {
            const Club& club = *answered->club;
            callback(answered, club.isFreeJoin, club.canInvite, club.hasPassword, club.canRequest, error,
                     data);
        });
}

void KestrelBridge_Group_fetchMembers(KestrelNativeGroup* group, int32_t start, int32_t count,
                                      KestrelGroupUsersCallback callback, void* data) {
    ListUsers(__func__, group, &Club::members, start, count, callback, data);
}

void KestrelBridge_Group_fetchMembersWithDetails(KestrelNativeGroup* group, int32_t start, int32_t count,
                                                 KestrelGroupUsersCallback callback, void* data) {
    ListUsers(__func__, group, &Club::members, start, count, callback, data);
}

void KestrelBridge_Group_fetchJoinRequests(KestrelNativeGroup* group, int32_t start, int32_t count,
                                           KestrelGroupUsersCallback callback, void* data) {
    ListUsers(__func__, group, &Club::requests, start, count, callback, data);
}

void KestrelBridge_Group_join(KestrelNativeGroup* group, const char*, const char*,
                              KestrelJoinCallback callback, void* data) {
    const auto join = [](ClubWorld& world, Club& club) {
        if (club.Member(PlayerId())) return;  // the club has let the player in meanwhile
        RequireRoom(world, club, PlayerId());
        if (club.hasPassword || !(club.isFreeJoin || club.canRequest)) throw kClubIsClosed;
        if (club.isFreeJoin)
            world.Admit(club, PlayerId());
        else
            world.Ask(club, PlayerId());
    };
    OnClub(__func__, group, data, AndSave(join),
           [=](KestrelNativeGroup* answered, KestrelNativeError* error) {
               const int32_t result = answered->club->Member(PlayerId()) ? kJoined : kPendingApproval;
               callback(answered, PlayerId().c_str(), error ? kJoinError : result, error, data);
           });
}

void KestrelBridge_Group_leave(KestrelNativeGroup* group, KestrelGroupTextCallback callback, void* data) {
    ChangeUser(__func__, group, PlayerId(), callback, data,
               [](ClubWorld& world, Club& club, const std::string& id) {
                   RequireRank(club, kMember);
                   world.Dismiss(club, id, kUserLeft);
               });
}

void KestrelBridge_Group_removeUser(KestrelNativeGroup* group, const char* userId,
                                    KestrelGroupTextCallback callback, void* data) {
    ChangeUser(__func__, group, Text(userId), callback, data,
               [](ClubWorld& world, Club& club, const std::string& id) {
                   RequireRank(club, RankOf(RequireMember(club, id).role) + 1);
                   world.Dismiss(club, id, kUserKicked);
               });
}

void KestrelBridge_Group_approveJoinRequest(KestrelNativeGroup* group, const char* userId,
                                            KestrelGroupTextCallback callback, void* data) {
    ChangeUser(__func__, group, Text(userId), callback, data,
               [](ClubWorld& world, Club& club, const std::string& id) {
                   RequireRank(club, kElder);
                   RequireRequest(club, id);
                   RequireRoom(world, club, id);
                   world.Admit(club, id);
               });
}

void KestrelBridge_Group_denyJoinRequest(KestrelNativeGroup* group, const char* userId,
                                         KestrelGroupTextCallback callback, void* data) {
    ChangeUser(__func__, group, Text(userId), callback, data,
               [](ClubWorld& world, Club& club, const std::string& id) {
                   RequireRank(club, kElder);
                   RequireRequest(club, id);
                   world.Deny(club, id);
               });
}

void KestrelBridge_Group_cancelJoinRequest(KestrelNativeGroup* group, KestrelGroupTextCallback callback,
                                           void* data) {
    ChangeUser(__func__, group, PlayerId(), callback, data,
               [](ClubWorld&, Club& club, const std::string& id) { DropRequest(club, id); });
}

// Gives a member of the club another role. The member's old role and the new one must both be below the
// player's own role.
void KestrelBridge_Group_updateUserRole(KestrelNativeGroup* group, const char* userId, const char* role,
                                        KestrelFlag32 allowDemotion, KestrelOutcomeCallback callback,
                                        void* data) {
    ChangeClub(__func__, group, callback, data,
               [id = Text(userId), role = Text(role), allowDemotion](ClubWorld& world, Club& club) {
                   if (RankOf(role) == 0) throw kNoSuchRole;
                   ClubUser& member = RequireMember(club, id);
                   RequireRank(club, std::max({kElder, RankOf(member.role), RankOf(role)}) + 1);
                   if (RankOf(role) < RankOf(member.role) && !allowDemotion) throw kNotAllowed;
                   world.SetRole(club, member, role);
               });
}

void KestrelBridge_Group_setAttribute(KestrelNativeGroup* group, const char* key, const char* value,
                                      KestrelOutcomeCallback callback, void* data) {
    EditClub(__func__, group, callback, data,
             [key = Text(key), value = Text(value)](Club& club) { club.attributes[key] = value; });
}

void KestrelBridge_Group_setAttributes(KestrelNativeGroup* group, KestrelBridge_Map attributes,
                                       KestrelOutcomeCallback callback, void* data) {
    EditClub(__func__, group, callback, data, [changed = Take(attributes)](Club& club) {
        for (const auto& [key, value] : changed)
            club.attributes[key] = value;
    });
}

void KestrelBridge_Group_updateJoinOptions(KestrelNativeGroup* group, KestrelFlag32 isFree,
                                           KestrelFlag32 canInvite, KestrelFlag32 hasPassword,
                                           KestrelFlag32 canRequest, KestrelOutcomeCallback callback,
                                           void* data) {
    EditClub(__func__, group, callback, data, [=](Club& club) {
        club.isFreeJoin = isFree;
        club.canInvite = canInvite;
        club.hasPassword = hasPassword;
        club.canRequest = canRequest;
    });
}

void KestrelBridge_Group_updateName(KestrelNativeGroup* group, const char* name,
                                    KestrelOutcomeCallback callback, void* data) {
    EditClub(__func__, group, callback, data, [name = Text(name)](Club& club) { club.name = name; });
}

void KestrelBridge_Group_updateShortName(KestrelNativeGroup* group, const char* name,
                                         KestrelOutcomeCallback callback, void* data) {
    EditClub(__func__, group, callback, data, [name = Text(name)](Club& club) { club.shortName = name; });
}
}

}  // namespace Kestrel
