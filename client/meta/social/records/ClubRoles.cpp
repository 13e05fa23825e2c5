/*
 * Decides what a club member may do to another, from one constant row of rights per role. The
 * lookups turn the SDK's role name or the enum value into a row by searching the ladder, which
 * leaves out Invalid; whatever isn't found there gets the default row, Member. The checks compare
 * roles with < and <=, so they depend on the ascending order of ClubRole.
 */
#include "client/meta/social/records/ClubRoles.h"

namespace Tallow {

namespace ClubRoles {

using R = ClubRole;

// clang-format off
//                                  role         kicks        promotes     demotes      promoted to  demoted to                petitions            edits
const ClubRoleDefinition Leader   {R::Leader,   R::CoLeader, R::CoLeader, R::CoLeader, R::Invalid,  R::CoLeader, "Leader",    true,  true,  true,  true,  true,  "CLUBS_ROLE_LEADER"};
const ClubRoleDefinition CoLeader {R::CoLeader, R::Elder,    R::Elder,    R::Elder,    R::Leader,   R::Elder,    "Co-Leader", true,  true,  true,  true,  true,  "CLUBS_ROLE_COLEADER"};
const ClubRoleDefinition Elder    {R::Elder,    R::Member,   R::Invalid,  R::Invalid,  R::CoLeader, R::Member,   "Elder",     true,  true,  true,  false, false, "CLUBS_ROLE_ELDER"};
const ClubRoleDefinition Member   {R::Member,   R::Invalid,  R::Invalid,  R::Invalid,  R::Elder,    R::Invalid,  "Member",    false, false, false, false, false, "CLUBS_ROLE_MEMBER"};
const ClubRoleDefinition Invalid  {R::Invalid,  R::Invalid,  R::Invalid,  R::Invalid,  R::Elder,    R::Invalid,  "Invalid",   false, false, false, false, false, "CLUBS_ROLE_INVALID"};
// clang-format on

constexpr const ClubRoleDefinition* kLadder[] = {&Leader, &CoLeader, &Elder, &Member};

bool ClubRoleDefinition::CanPromote(const ClubRoleDefinition& other) const {
    // The limit itself is excluded: a leader's limit is CoLeader, so an Elder can rise to
    // CoLeader, but a CoLeader can't rise to Leader.
    return other.PromotesTo != R::Invalid && other.Role < MaxICanPromote;
}

bool ClubRoleDefinition::CanDemote(const ClubRoleDefinition& other) const {
    return other.DemotesTo != R::Invalid && other.Role <= MaxICanDemote;
}

bool ClubRoleDefinition::CanKick(const ClubRoleDefinition& other) const {
    // Invalid is the lowest role, so without the first test a Member, whose limit is Invalid,
    // could kick someone whose role is Invalid.
    return MaxICanKick != R::Invalid && other.Role <= MaxICanKick;
}

const ClubRoleDefinition& GetClubRoleDefinition(std::string_view groupsRole) {
    for (const ClubRoleDefinition* definition : kLadder)
        if (groupsRole == definition->GroupsRole) return *definition;
    // The ladder spells this role "Co-Leader"; the form without the hyphen is accepted as well.
    // The comparison is case-sensitive.
    return groupsRole == "CoLeader" ? CoLeader : DefaultClubRoleDefinition;
}

const ClubRoleDefinition& GetClubRoleDefinition(ClubRole role) {
    for (const ClubRoleDefinition* definition : kLadder)
        if (role == definition->Role) return *definition;
    return DefaultClubRoleDefinition;
}

}  // namespace ClubRoles

}  // namespace Tallow
