#include "client/meta/social/models/ClubMemberModel.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/meta/social/models/ElapsedTime.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/network/calls/ServerClock.h"

namespace Tallow {

INJECT_FIELDS(ClubMemberModel, TallowModelBase, _playerInfos, _currentGroups, _localization, _serverClock)

void ClubMemberModel::PostConstruct() {
    Larkhill::Subscribe<&ClubMemberModel::OnPlayersUpdated>(_playerInfos->DataUpdated(), this);
    SetPlayerInfo(_playerInfos->Find(MemberId));
}

DetailedGroupHandle ClubMemberModel::Group() const {
    return _playerInfo && _playerInfo->TallowGroupUser() ? _playerInfo->TallowGroupUser()->Group : nullptr;
}

const ClubRoles::ClubRoleDefinition& ClubMemberModel::ClubRoleDefinition() const {
    return _playerInfo ? _playerInfo->ClubRoleDefinition() : ClubRoles::DefaultClubRoleDefinition;
}

// True if the member is another player in the player's own club. Compares the ids of the clubs, because there
// may be several handles for the same club.
bool ClubMemberModel::ValidForClubActions() const {
    const PlayerInfoPtr local = _playerInfos->TryGetLocalPlayerInfo();
    const GroupInfoPtr club = _currentGroups->CurrentGroupInfo();
    return local && club && Group() && Group()->GetGroupId() == club->GroupId && local != _playerInfo;
}

bool ClubMemberModel::Allows(Right right) const {
    return ValidForClubActions() &&
           (_playerInfos->LocalPlayerInfo()->ClubRoleDefinition().*right)(ClubRoleDefinition());
}

void ClubMemberModel::SetMemberActionsListReady(bool isReady) {
    _showMemberActions->SetValue(isReady);
    OnPropertyChanged("ShowMemberActions");
}

void ClubMemberModel::SetPlayerInfo(const PlayerInfoPtr& playerInfo) {
    if (!playerInfo) return;
    _playerInfo = playerInfo;
    const Tallow::PublicPlayerInfo* const known = PublicPlayerInfo();
    const Tallow::PublicPlayerInfo profile = known ? *known : Tallow::PublicPlayerInfo(MemberId);

    if (known)
        _memberName->SetValue(profile.GetAliasOrSafeName());
    else
        _memberName->SetValue(GameName().empty() ? "No_Name" : GameName());
    _clubRole->SetValue(ClubRoleDefinition().LocKey);
    _clubRoleEnum->SetValue(Role());
    _image->SetValue(PlayerAvatarUtils::SanitizeAvatar(profile.Avatar));
    _isLocalPlayer->SetValue(playerInfo == _playerInfos->TryGetLocalPlayerInfo());
    _weeklyBrindles->SetValue(profile.WeeklyBrindles);
    _towerLevel->SetValue(profile.LevelToShow());
    _trophies->SetValue(profile.PvPTrophies);
    _lastLogin->SetValue(LastLoginText());
    RefreshRights();
    OnPropertyChanged();
}

std::string ClubMemberModel::LastLoginText() const {
    const Tallow::PublicPlayerInfo* const known = PublicPlayerInfo();
    if (!known || known->LastLogin <= TimeConversion::UnixEpoch) return "";
    return ElapsedTime::Format(*_localization, ElapsedTime::kLastLogin,
                               _serverClock->Now() - known->LastLogin);
}

// Refreshes the rights after every update, because they also depend on the local player's own role.
void ClubMemberModel::OnPlayersUpdated(const std::vector<std::string>& personaIds) {
    if (std::ranges::count(personaIds, MemberId)) SetPlayerInfo(_playerInfos->Find(MemberId));
    RefreshRights();
}

void ClubMemberModel::RefreshRights() {
    _canPromote->SetValue(CanLocalPlayerPromote());
    _canDemote->SetValue(CanLocalPlayerDemote());
    _canKick->SetValue(CanLocalPlayerKick());
}

// Returns a key that sorts the highest value first, and equal values by name. The member must have a profile.
static std::pair<int64_t, std::string> SortKeyOf(const ClubMemberModel& member, ClubMemberSortMode mode) {
    const PublicPlayerInfo& profile = *member.PublicPlayerInfo();
    const int64_t keysByMode[] = {static_cast<int64_t>(member.Role()), profile.WeeklyBrindles,
                                  profile.LevelToShow(), profile.LastLogin.Ticks, profile.PvPTrophies};
    return {-keysByMode[static_cast<size_t>(mode)], profile.GetAliasOrSafeName()};
}

ClubMemberComparer::ClubMemberComparer(ClubMemberSortMode mode)
    : _comparison([mode](const ClubMemberModel& x, const ClubMemberModel& y) {
          return (SortKeyOf(x, mode) > SortKeyOf(y, mode)) - (SortKeyOf(x, mode) < SortKeyOf(y, mode));
      }) {}

int ClubMemberComparer::Compare(const ModelBase& x, const ModelBase& y) const {
    const auto *first = dynamic_cast<const ClubMemberModel*>(&x),
               *second = dynamic_cast<const ClubMemberModel*>(&y);
    const bool hasFirst = first && first->PublicPlayerInfo(),
               hasSecond = second && second->PublicPlayerInfo();
    if (hasFirst && hasSecond) return _comparison ? _comparison(*first, *second) : 0;
    return hasFirst - hasSecond;
}

void GroupMemberModel::SetValue(const GroupMemberInfo& info) {
    _playerName->SetValue(info.PlayerName);
    _icon->SetValue(info.Icon);
    OnPropertyChanged();
}

}  // namespace Tallow
