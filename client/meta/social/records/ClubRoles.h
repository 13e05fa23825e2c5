#pragma once

#include <string_view>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class ClubRole : int32_t { Invalid, Member, Elder, CoLeader, Leader };  // in ascending order
ENUM_NAMES(ClubRole, Invalid, Member, Elder, CoLeader, Leader)

// The roles in a club, and their rights.
namespace ClubRoles {

// The rights of a role. In MaxICanKick, MaxICanPromote and MaxICanDemote, `Invalid` means "nobody". In
// PromotesTo and DemotesTo, it means that there is no higher or lower role.
struct ClubRoleDefinition {
    ClubRole Role;
    ClubRole MaxICanKick;
    ClubRole MaxICanPromote;  // can promote members whose role is below this one
    ClubRole MaxICanDemote;
    ClubRole PromotesTo, DemotesTo;
    const char* GroupsRole;  // the role's name in the SDK
    bool CanApprovePetitions, CanDenyPetitions, CanViewPetitions;
    bool CanSetAttributes, CanUpdateName;
    const char* LocKey;

    bool CanPromote(const ClubRoleDefinition& other) const;
    bool CanDemote(const ClubRoleDefinition& other) const;
    bool CanKick(const ClubRoleDefinition& other) const;
};

extern const ClubRoleDefinition Leader, CoLeader, Elder, Member, Invalid;
inline const ClubRoleDefinition& DefaultClubRoleDefinition = Member;

// These functions return the definition of a role. For an unknown role, and for `Invalid`, they return the
// default definition.
const ClubRoleDefinition& GetClubRoleDefinition(std::string_view groupsRole);
const ClubRoleDefinition& GetClubRoleDefinition(ClubRole role);

}  // namespace ClubRoles

}  // namespace Tallow
