#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class AskForSeedsInfoDataManager;
class CurrentGroupsDataManager;
class GroupsController;
class GroupsViewedCacheDataManager;
class IIdentityProvider;
class PlantDataManager;
class TallowPlayerInfoDataManager;

// Reports what the player does to a club or its members (see Deed) as "group" events.
class GroupTelemetryDispatcher final : public BaseTelemetryDispatcher, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    enum Deed { kCreate, kJoin, kRequestMembership, kLeave, kPromote, kDemote, kKick, kAccept, kDeny };

    template <Deed deed, class... MemberId>
    void OnDone(const GroupHandle& group, const MemberId&...) {
        Note(deed, group->GetGroupId());
    }
    void Note(Deed deed, const std::string& groupId);
    void OnViewedGroupsUpdated(const std::vector<std::string>& groupIds);
    void Log(Deed deed, const std::string& groupId);

    GroupsController* _groups = nullptr;
    GroupsViewedCacheDataManager* _viewedGroups = nullptr;
    const TallowPlayerInfoDataManager* _playerInfos = nullptr;
    const IIdentityProvider* _identity = nullptr;
    std::vector<std::pair<Deed, std::string>> _waitingForMembers;
};

// Reports the player's open request for seeds, as an event "soc_message", whenever the requests change.
class SeedDonationTelemetryDispatcher final : public BaseTelemetryDispatcher, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnRequestsUpdated(const std::vector<std::string>&);

    const CurrentGroupsDataManager* _currentGroups = nullptr;
    AskForSeedsInfoDataManager* _requests = nullptr;
    PlantDataManager* _plants = nullptr;
    const IIdentityProvider* _identity = nullptr;
};

}  // namespace Tallow
