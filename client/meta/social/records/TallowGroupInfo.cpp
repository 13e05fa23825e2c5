/*
 * Keeps the members and join requests of one club consistent and tells listeners when they change.
 * Changes that can make a requester a member go through OnChanged, which drops outdated requests
 * before it raises the event. Because the record is shared, an event reaches the listeners of
 * everyone who uses this club.
 */
#include "client/meta/social/records/TallowGroupInfo.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"

namespace Tallow {

bool TallowGroupInfo::HasMember(const std::string& memberId) const {
    return std::ranges::count(_memberIds, memberId) > 0;
}

void TallowGroupInfo::SetMemberIds(std::optional<Ids> memberIds) {
    if (!memberIds)
        return TallowLog::Error(LogCategory::Social,
                                "Clearing the members of a club is not an expected use case");
    _memberIds = std::move(*memberIds);
    OnChanged("MemberIds");
}

void TallowGroupInfo::AddMemberId(const std::string& memberId) {
    // A duplicate returns early and raises no event, so adding the same member twice is harmless.
    if (StringExtensions::IsNullOrWhiteSpace(memberId) || HasMember(memberId)) return;
    _memberIds.push_back(memberId);
    OnChanged("MemberIds");
}

void TallowGroupInfo::RemoveMemberId(const std::string& memberId) {
    if (!HasMember(memberId)) return;
    _memberIds.erase(std::ranges::find(_memberIds, memberId));
    // Raises the event directly, because removing a member can't turn a join request into an
    // outdated one.
    PropertyChanged("MemberIds");
}

void TallowGroupInfo::SetJoinRequests(std::optional<Ids> joinRequests) {
    _joinRequests = joinRequests.value_or(Ids());
    if (joinRequests) OnChanged("JoinRequests");
}

// Removes the join requests of players who have become members: another leader may have approved them.
void TallowGroupInfo::OnChanged(std::string_view property) {
    // Runs before the event, so listeners read the filtered list. With member "a", the requests
    // "a" and "b" become just "b". If new members cause this, the event still names "MemberIds".
    std::erase_if(_joinRequests, [this](const std::string& id) { return HasMember(id); });
    PropertyChanged(property);
}

}  // namespace Tallow
