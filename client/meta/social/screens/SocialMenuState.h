#pragma once

#include "client/foundation/injection/New.h"
#include "client/gameflow/hub/GameHubSubstate.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

namespace Tallow {

class CurrentGroupsDataManager;
class GroupsController;
class GroupsViewedCacheDataManager;

// Opens the screens of the player's club as soon as its members have been fetched. If the player has no club,
// opens the screens for finding one.
class SocialMenuEntry final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Enter();
    // Returns the transition to the club, to the screens for finding a club, or home if clubs are disabled.
    // If the members have to be fetched first, returns an empty name, and requests the transition later.
    std::string_view FindWay();
    std::string_view KnownWay() const;  // like FindWay, but fetches nothing; empty if clubs are disabled

  private:
    void PostConstruct() override;
    bool IsCurrentClubLoaded() const;
    void OnMembersFetched(const std::string&);
    void OnMembersFailed(const std::string&, const KestrelErrorHandle&) { _isWaiting = false; }

    const CurrentGroupsDataManager* _currentGroups = nullptr;
    const GroupsViewedCacheDataManager* _viewedGroups = nullptr;
    GroupsController* _groups = nullptr;
    INavigationService* _navigation = nullptr;
    bool _isWaiting = false;
};

// The clubs' menu of the older hub, which only tests install.
class SocialMenuState final : public GameHubSubstate {
  public:
    std::string_view Name() const override { return "SocialMenuState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::MenuSocial; }

  private:
    void OnEnterSubstate() override;

    Larkhill::Owned<SocialMenuEntry> _entry;
};

}  // namespace Tallow
