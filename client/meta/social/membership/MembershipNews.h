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

// Shows a toast when others have let the player into a club, or have removed the player from it, even if that
// happened while the game was closed.
class MembershipNews final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    // Forgets which club the player is in. Call this before the player leaves the club. Otherwise, if the
    // game is closed before the response comes, the next start would report that the player was removed.
    void ForgetClub();
    bool HasAsked(const std::string& clubId) const { return _standing.contains(clubId); }

  private:
    using Ids = std::set<std::string>;

    void OnAsked(const GroupHandle& club);
    void OnJoinFailed(const GroupEvents::Error&);
    void OnLeaveFailed(const GroupHandle&, const GroupEvents::Error&);
    void OnRequestsFetched(const GroupEvents::Groups& clubs);
    void RememberStanding();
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

    // The keys of the preferences. They contain the player's id, because several players may use a device.
    std::string _clubsAskedKey, _clubKey;
    // The clubs that the player has asked to join. A club is removed from _standing when it has answered, and
    // from _clubsAsked when this class has handled the answer. Only _clubsAsked is saved.
    Ids _standing;
    Ids _clubsAsked;
    std::string _club;  // the id of the player's club; empty if the player has no club
};

}  // namespace Tallow
