#include "client/meta/social/membership/MembershipNews.h"

#include <fmt/ranges.h>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/liveops/badges/BadgeInfo.h"
#include "client/meta/liveops/toasts/ToastController.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/groups/KestrelSocialWrappers.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"

namespace Tallow {

INJECT_FIELDS(MembershipNews, Larkhill::Object, _groups, _currentGroups, _currentGroupsSource, _notices,
              _seedRequests, _seedDonations, _toasts, _gameEvents, _prefs, _identityProvider)

void MembershipNews::Initialize(Larkhill::Callback<> onInitialized) {
    _clubsAskedKey = _identityProvider->CurrentPersonaId() + ":ClubsAsked";
    _clubKey = _identityProvider->CurrentPersonaId() + ":LastKnownClub";
    for (const std::string& clubId :
         Larkhill::StringUtils::CommaDelimitedToArray(_prefs->GetString(_clubsAskedKey)))
        _clubsAsked.insert(clubId);
    _standing = _clubsAsked;
    _club = _prefs->GetString(_clubKey);

    Larkhill::Subscribe<&MembershipNews::OnAsked>(_groups->Events().GroupJoinRequestSucceeded, this);
    Larkhill::Subscribe<&MembershipNews::OnJoinFailed>(_groups->Events().GroupJoinFailed, this);
    Larkhill::Subscribe<&MembershipNews::OnLeaveFailed>(_groups->Events().GroupLeaveFailed, this);
    Larkhill::Subscribe<&MembershipNews::OnRequestsFetched>(_groups->Events().OwnJoinRequestsFetched, this);
    Larkhill::Subscribe<&MembershipNews::OnClubKnown>(_groups->OnFetchUserGroupsSucceeded, this);
    Larkhill::Subscribe<&MembershipNews::LookForNews>(_notices->OnRequestAccepted, this);
    Larkhill::Subscribe<&MembershipNews::LookForNews>(_notices->OnRequestRejected, this);
    Subscribe<&MembershipNews::LookForNews>(_gameEvents, GameEvents::InterstitialPlacement::GameHubEntry,
                                            this);
    Larkhill::Subscribe<&MembershipNews::OnClubsChanged>(_currentGroups->DataUpdated(), this);
    Larkhill::Subscribe<&MembershipNews::OnPutOut>(_currentGroupsSource->PutOut, this);
    if (_currentGroups->CurrentGroupInfo()) OnClubsChanged({});
    onInitialized();
}

// Writes the change to the disk at once, so that the change is stored before the request to leave is sent.
void MembershipNews::ForgetClub() {
    RememberClub("");
    PlayerFiles::Flush();
}

void MembershipNews::OnAsked(const GroupHandle& club) {
    _standing.insert(club->GetGroupId());
    RememberStanding();
}

// Finds out whether the club has received the join request: perhaps only the answer was lost.
void MembershipNews::OnJoinFailed(const GroupEvents::Error&) { _groups->FetchOwnJoinRequests(); }

// Remembers the club again if the player is surely still a member. LastError means that the player's clubs
// could not be fetched.
void MembershipNews::OnLeaveFailed(const GroupHandle&, const GroupEvents::Error&) {
    if (!_groups->LastError()) OnClubsChanged({});
}

void MembershipNews::OnRequestsFetched(const GroupEvents::Groups& clubs) {
    _standing.clear();
    for (const DetailedGroupHandle& club : clubs)
        _standing.insert(club->GetGroupId());
    if (!_currentGroups->CurrentGroupInfo()) RememberStanding();
}

void MembershipNews::RememberStanding() {
    Ids asked = _clubsAsked;
    asked.insert(_standing.begin(), _standing.end());
    RememberAsked(std::move(asked));
}

void MembershipNews::RememberAsked(Ids clubIds) {
    if (clubIds == _clubsAsked) return;
    _clubsAsked = std::move(clubIds);
    _prefs->SetString(_clubsAskedKey, fmt::to_string(fmt::join(_clubsAsked, ",")), true);
}

void MembershipNews::RememberClub(const std::string& clubId) {
    if (clubId == _club) return;
    _club = clubId;
    _prefs->SetString(_clubKey, _club, true);
}

// Fetches the requests first, and then the clubs. If one of the player's requests has disappeared, and the
// player still has no club, that request was denied.
void MembershipNews::LookForNews() {
    if (_currentGroups->CurrentGroupInfo() || (_clubsAsked.empty() && _club.empty())) return;
    _groups->FetchOwnJoinRequests();
    _groups->FetchCurrentGroups();
}

void MembershipNews::OnClubKnown() {
    if (_currentGroups->CurrentGroupInfo()) return;
    if (!_club.empty()) OnPutOut();
    RememberClub("");
    RememberAsked(_standing);
}

// Stores which club the player is in now. If the player has joined a club, also forgets their requests to
// other clubs, because joining has ended those.
void MembershipNews::OnClubsChanged(const std::vector<GroupInfoPtr>&) {
    const GroupInfoPtr club = _currentGroups->CurrentGroupInfo();
    RememberClub(club ? club->GroupId : "");
    if (!club) return;
    if (_clubsAsked.contains(club->GroupId)) Tell(ToastType::ClubJoined);
    _standing.clear();
    RememberAsked({});
}

void MembershipNews::OnPutOut() {
    _seedRequests->Clear();
    _seedDonations->Clear();
    for (const BadgeSource source : {BadgeSource::SeedRequestCount, BadgeSource::Club})
        _gameEvents->Broadcast(GameEvents::Badge::ClearSource, source);
    if (!_club.empty()) Tell(ToastType::ClubLost);
}

// Queues the toast `news`. First removes the earlier toasts about joining or losing a club that were not
// shown yet, because they are outdated.
void MembershipNews::Tell(ToastType news) {
    for (const ToastType type : {ToastType::ClubJoined, ToastType::ClubLost})
        _toasts->RemoveAllToastsOfType(type);
    _toasts->AddToast(news);
}

}  // namespace Tallow
