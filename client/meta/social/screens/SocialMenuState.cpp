#include "client/meta/social/screens/SocialMenuState.h"

#include "client/foundation/events/GameEvents.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/ui/screens/StateBehaviours.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

INJECT_FIELDS(SocialMenuEntry, Larkhill::Object, _currentGroups, _viewedGroups, _groups, _navigation)

void SocialMenuEntry::PostConstruct() {
    Larkhill::Subscribe<&SocialMenuEntry::OnMembersFetched>(_groups->OnGroupFetchMembersWithDetailsSucceeded,
                                                            this);
    Larkhill::Subscribe<&SocialMenuEntry::OnMembersFailed>(_groups->OnGroupFetchMembersWithDetailsFailed,
                                                           this);
}

void SocialMenuEntry::Enter() {
    if (const std::string_view way = FindWay(); !way.empty()) _navigation->HandleNavigationRequest(way);
}

std::string_view SocialMenuEntry::FindWay() {
    if (!_groups->IsEnabled()) return "enter_home";  // a deeplink may lead here while clubs are disabled
    const std::string_view known = KnownWay();
    _isWaiting = known.empty();
    if (_isWaiting) _groups->FetchGroupMembersWithDetails(_currentGroups->CurrentClub());
    return known;
}

std::string_view SocialMenuEntry::KnownWay() const {
    if (!_groups->IsEnabled()) return {};
    if (_currentGroups->CurrentGroups().empty()) return "enter_no_club";
    return IsCurrentClubLoaded() ? "enter_in_club" : "";
}

bool SocialMenuEntry::IsCurrentClubLoaded() const {
    const GroupInfoPtr current = _currentGroups->CurrentGroupInfo();
    if (!current) return false;
    const auto viewed = _viewedGroups->ViewedGroups().find(current->GroupId);
    return viewed != _viewedGroups->ViewedGroups().end() && viewed->second->DetailedGroup &&
           !viewed->second->MemberIds().empty();
}

void SocialMenuEntry::OnMembersFetched(const std::string&) {
    if (std::exchange(_isWaiting, false) && IsCurrentClubLoaded())
        _navigation->HandleNavigationRequest("enter_in_club");
}

void SocialMenuState::OnEnterSubstate() {
    _entry = Larkhill::New<SocialMenuEntry>();
    _entry->Enter();
}

// A component of the navigation state "social". It chooses the screen when the state is entered, and again
// when the player gains or loses a club.
class SocialMenuBehaviour final : public StatelyBehaviour {
    INJECTABLE(StatelyBehaviour, _currentGroups);

  public:
    // Chooses the screen at once if the player has no club, or if the club's members are already known.
    // Without this function, the waiting screen would always be shown first.
    std::string_view ChooseDefault() override { return Larkhill::New<SocialMenuEntry>()->KnownWay(); }
    void OnStateEnter() override {
        _entry = Larkhill::New<SocialMenuEntry>();
        Larkhill::Subscribe<&SocialMenuBehaviour::OnClubsChanged>(_currentGroups->DataUpdated(), this);
        if (const std::string_view way = _entry->FindWay(); !way.empty()) QueueTransition(way);
    }
    void OnStateLeave() override {
        Larkhill::Unsubscribe<&SocialMenuBehaviour::OnClubsChanged>(_currentGroups->DataUpdated(), this);
        _entry = nullptr;
    }

  private:
    void OnClubsChanged(const std::vector<GroupInfoPtr>&) {
        if (_entry) _entry->Enter();
    }

    Larkhill::Provider<CurrentGroupsDataManager> _currentGroups;
    Larkhill::Owned<SocialMenuEntry> _entry;
};
AUTHORED(SocialMenuBehaviour);

class SocialEntryEventTrigger final : public OnStatelyStateEntryEventTrigger {
    const GameEvent<>& Event() const override { return GameEvents::Social::SocialEntry; }
};
AUTHORED(SocialEntryEventTrigger);

class InAClubEntryEventTrigger final : public OnStatelyStateEntryEventTrigger {
    const GameEvent<>& Event() const override { return GameEvents::Social::InAClubEntry; }
};
AUTHORED(InAClubEntryEventTrigger);

class NotInAClubEntryEventTrigger final : public OnStatelyStateEntryEventTrigger {
    const GameEvent<>& Event() const override { return GameEvents::Social::NotInAClubEntry; }
};
AUTHORED(NotInAClubEntryEventTrigger);

}  // namespace Tallow
