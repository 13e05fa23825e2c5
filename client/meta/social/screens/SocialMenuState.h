#pragma once

#include "client/foundation/injection/New.h"
#include "client/gameflow/hub/GameHubSubstate.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

namespace Tallow {

class CurrentGroupsDataManager;
class GroupsController;
class GroupsViewedCacheDataManager;

// Leads to the screens of the player's club, once its members are there, or to those for finding one.
class SocialMenuEntry final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Enter();
    // The transition that leads there; none while the members are on their way, of which it then hears.
    std::string_view FindWay();
    std::string_view KnownWay() const;  // the same, and it asks nobody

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

// The clubs' menu of the older hub.
class SocialMenuState final : public GameHubSubstate {
  public:
    std::string_view Name() const override { return "SocialMenuState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::MenuSocial; }

  private:
    void OnEnterSubstate() override;

    Larkhill::Owned<SocialMenuEntry> _entry;
};

}  // namespace Tallow
