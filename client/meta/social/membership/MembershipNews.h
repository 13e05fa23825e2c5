#pragma once

#include <set>

#include "client/foundation/steps/IInitializable.h"
#include "client/meta/social/groups/GroupEvents.h"

namespace Tallow {

class AskForSeedsInfoDataManager;
class CurrentGroupsDataManager;
class CurrentGroupsDataSource;
class GameEventManager;
class GroupsController;
class IIdentityProvider;
class ILocalPrefs;
class KestrelGroupNotificationServiceWrapper;
class NewSeedDonationDataManager;
class TallowGroupInfo;
class ToastController;
enum class ToastType;

// Tells the player, wherever they are, what others have decided about their membership. What was decided while the
// game was closed is told at the next start, so the device remembers what was known.
class MembershipNews final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    // Whoever leaves, and is gone before the answer comes, is not told at the next start of a removal.
    void ForgetClub();
    bool HasAsked(const std::string& clubId) const { return _standing.contains(clubId); }

  private:
    using Ids = std::set<std::string>;

    void OnAsked(const GroupHandle& club);
    void OnLeaveFailed(const GroupHandle&, const GroupEvents::Error&) { OnClubsChanged({}); }
    void OnRequestsFetched(const GroupEvents::Groups& clubs);
    void RememberAsked(Ids clubIds);
    void RememberClub(const std::string& clubId);
    void LookForNews();
    void OnClubKnown();
    void OnClubsChanged(const std::vector<std::shared_ptr<TallowGroupInfo>>&);
    void OnPutOut();
    void Tell(ToastType news);

    GroupsController* _groups = nullptr;
    CurrentGroupsDataManager* _currentGroups = nullptr;
    CurrentGroupsDataSource* _currentGroupsSource = nullptr;
    KestrelGroupNotificationServiceWrapper* _notices = nullptr;
    AskForSeedsInfoDataManager* _seedRequests = nullptr;
    NewSeedDonationDataManager* _seedDonations = nullptr;
    ToastController* _toasts = nullptr;
    GameEventManager* _gameEvents = nullptr;
    ILocalPrefs* _prefs = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;

    std::string _clubsAskedKey, _clubKey;  // of this player, as a device may change hands
    Ids _standing;                         // the clubs that can still answer
    Ids _clubsAsked;                       // with those whose answer is not known here yet
    std::string _club;                     // empty for none
};

}  // namespace Tallow
