#pragma once

#include <set>

#include "client/foundation/steps/IInitializable.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

namespace Tallow {

class AskForSeedsInfoDataManager;
class CurrentGroupsDataManager;
class CurrentGroupsDataSource;
class GameEventManager;
class GroupsController;
class KestrelGroupNotificationServiceWrapper;
class NewSeedDonationDataManager;
class TallowGroupInfo;
class ToastController;

// Tells the player, wherever they are, what others have decided about their membership.
class MembershipNews final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    bool HasAsked(const std::string& clubId) const { return _clubsAsked.contains(clubId); }

  private:
    void OnAsked(const GroupHandle& club) { _clubsAsked.insert(club->GetGroupId()); }
    void LookForAnApproval();
    void OnClubsChanged(const std::vector<std::shared_ptr<TallowGroupInfo>>&);
    void OnPutOut();

    GroupsController* _groups = nullptr;
    CurrentGroupsDataManager* _currentGroups = nullptr;
    CurrentGroupsDataSource* _currentGroupsSource = nullptr;
    KestrelGroupNotificationServiceWrapper* _notices = nullptr;
    AskForSeedsInfoDataManager* _seedRequests = nullptr;
    NewSeedDonationDataManager* _seedDonations = nullptr;
    ToastController* _toasts = nullptr;
    GameEventManager* _gameEvents = nullptr;

    std::set<std::string> _clubsAsked;  // whose answer is still to come
};

}  // namespace Tallow
