#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/meta/liveops/badges/BadgeInfo.h"
#include "client/meta/social/screens/ClubScreenDataProvider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Tells whether the hub shows the button that opens the clubs.
class ClubButtonDataProvider final : public ClubScreenDataProvider {
    void Initialize() override {
        _isEnabled = AddModel(BoolModel::Create("AreClubsEnabled", _groups->IsEnabled()));
        Larkhill::Subscribe<&BoolModel::SetValue>(_groups->GroupsEnabled, _isEnabled.Get());
    }

    ModelRef<BoolModel> _isEnabled;
};
AUTHORED(ClubButtonDataProvider, UIDataProviderBase);

// Tells whether the clubs' service is busy with something that the player has asked for.
class ClubsCommonDataProvider final : public ClubScreenDataProvider {
    void Initialize() override {
        const auto isBusy = AddModel(BoolModel::Create("IsNetworkRequestInProgress"));
        Larkhill::Subscribe<&BoolModel::SetValue>(_groups->Events().OnNetworkRequestStatusChange,
                                                  isBusy.Get());
    }
};
AUTHORED(ClubsCommonDataProvider, UIDataProviderBase);

// Provides the number of the player's clubs, and tells whether it could be fetched.
class GroupDataProvider final : public ClubScreenDataProvider {
    INJECTABLE(ClubScreenDataProvider, _gameEvents, _delayer);

    void Initialize() override {
        _count = AddModel(IntModel::Create("CurrentGroupsCount", _currentGroups->CurrentGroups().size()));
        _isAvailable = AddModel(BoolModel::Create("GroupsServiceAvailable", !_groups->LastError()));
        Larkhill::Subscribe<&GroupDataProvider::OnClubsChanged>(_currentGroups->DataUpdated(), this);
        Larkhill::Subscribe<&GroupDataProvider::OnUserGroupsFetched>(_groups->OnFetchUserGroupsSucceeded,
                                                                     this);
        AddActionListener<&GroupDataProvider::OnFetchGroups>("FetchGroups", this);
        if (!_currentGroups->CurrentGroupInfo())
            _gameEvents->Broadcast(GameEvents::Badge::ClearSource, BadgeSource::Club);
        FetchRegularly();
    }

    // Makes the SDK report new members and approved requests to join, which it does only when it is called.
    // Also makes up for fetches that have failed.
    void FetchRegularly() {
        constexpr float kSecondsBetweenFetches = 30;
        const auto fetch = [this] {
            _groups->FetchCurrentGroups();
            _groups->FetchOwnJoinRequests();
            FetchRegularly();
        };
        _delayer->DelayAction({ActiveHandle(), fetch}, kSecondsBetweenFetches);
    }

    void OnClubsChanged(const std::vector<GroupInfoPtr>&) {
        _count->SetValue(_currentGroups->CurrentGroups().size());
    }
    void OnUserGroupsFetched() { _isAvailable->SetValue(true); }
    void OnFetchGroups() {
        if (!_currentGroups->CurrentGroupInfo()) _groups->FetchCurrentGroups();
    }

    GameEventManager* _gameEvents = nullptr;
    ActionDelayer* _delayer = nullptr;
    ModelRef<IntModel> _count;
    ModelRef<BoolModel> _isAvailable;
};
AUTHORED(GroupDataProvider, UIDataProviderBase);

}  // namespace Tallow
