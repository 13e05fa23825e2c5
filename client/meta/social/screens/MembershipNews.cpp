#include "client/meta/social/screens/MembershipNews.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/liveops/badges/BadgeInfo.h"
#include "client/meta/liveops/toasts/ToastController.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/groups/KestrelSocialWrappers.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"

namespace Tallow {

INJECT_FIELDS(MembershipNews, Larkhill::Object, _groups, _currentGroups, _currentGroupsSource, _notices,
              _seedRequests, _seedDonations, _toasts, _gameEvents)

void MembershipNews::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&MembershipNews::OnAsked>(_groups->Events().GroupJoinRequestSucceeded, this);
    Larkhill::Subscribe<&MembershipNews::LookForAnApproval>(_notices->OnRequestAccepted, this);
    Subscribe<&MembershipNews::LookForAnApproval>(_gameEvents,
                                                  GameEvents::InterstitialPlacement::GameHubEntry, this);
    Larkhill::Subscribe<&MembershipNews::OnClubsChanged>(_currentGroups->DataUpdated(), this);
    Larkhill::Subscribe<&MembershipNews::OnPutOut>(_currentGroupsSource->PutOut, this);
    onInitialized();
}

void MembershipNews::LookForAnApproval() {
    if (!_clubsAsked.empty()) _groups->FetchCurrentGroups();
}

// Who joins one club has no request left at any other.
void MembershipNews::OnClubsChanged(const std::vector<GroupInfoPtr>&) {
    const GroupInfoPtr club = _currentGroups->CurrentGroupInfo();
    if (club && std::exchange(_clubsAsked, {}).contains(club->GroupId))
        _toasts->AddToast(ToastType::ClubJoined);
}

void MembershipNews::OnPutOut() {
    _seedRequests->Clear();
    _seedDonations->Clear();
    for (const BadgeSource source : {BadgeSource::SeedRequestCount, BadgeSource::Club})
        _gameEvents->Broadcast(GameEvents::Badge::ClearSource, source);
    _toasts->AddToast(ToastType::ClubLost);
}

}  // namespace Tallow
