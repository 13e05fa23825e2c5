#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/Object.h"
#include "client/meta/social/records/TallowGroupInfo.h"

namespace Tallow {

class AskForSeedsInfoDataManager;
class BadgeInfoUtil;
class ClubsConfigurationProvider;
class CurrentGroupsDataManager;
class GameEventManager;
class IIdentityProvider;
class ILocalPrefs;
class IServerClock;
class PlantDataManager;
class PlantInfo;
struct AskForSeedsInfo;

// The badge of the clubs: how many requests for seeds the player can help with and hasn't seen yet.
class SeedRequestBadge final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Count();     // updates the badge; call this when the requests have changed
    void MarkSeen();  // clears the badge; call this when the player can see the requests

    bool IsOpen(const AskForSeedsInfo& request) const;

  private:
    void PostConstruct() override;
    void OnPlantsUpdated(const std::vector<const PlantInfo*>&) { LowerCount(); }
    void OnClubsUpdated(const std::vector<GroupInfoPtr>&) { LowerCount(); }
    void LowerCount();
    std::vector<std::string> Seen() const;  // the ids of the requests that the player has seen
    int32_t CountNewOnesToHelp() const;
    void SetCount(int32_t count);

    AskForSeedsInfoDataManager* _requests = nullptr;
    PlantDataManager* _plants = nullptr;
    CurrentGroupsDataManager* _currentGroups = nullptr;
    const ClubsConfigurationProvider* _configuration = nullptr;
    const IIdentityProvider* _identity = nullptr;
    const IServerClock* _serverClock = nullptr;
    const BadgeInfoUtil* _badgeInfoUtil = nullptr;
    GameEventManager* _gameEvents = nullptr;
    ILocalPrefs* _prefs = nullptr;

    int32_t _count = 0;
};

}  // namespace Tallow
