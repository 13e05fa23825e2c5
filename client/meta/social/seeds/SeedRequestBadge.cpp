#include "client/meta/social/seeds/SeedRequestBadge.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/liveops/badges/BadgeInfoUtil.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/seeds/ClubsConfigurationProvider.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/network/calls/ServerClock.h"

namespace Tallow {

INJECT_FIELDS(SeedRequestBadge, Larkhill::Object, _requests, _plants, _currentGroups, _configuration,
              _identity, _serverClock, _badgeInfoUtil, _gameEvents, _prefs)

namespace {

constexpr char kSeen[] = "SeedRequestsSeen";

// Returns an id for the request. The id contains the expiration, to distinguish a new request from an earlier
// one of the same player.
std::string IdOf(const AskForSeedsInfo& request) {
    return fmt::format("{}:{}", request.AskerPersonaId, request.Expiration);
}

}  // namespace

void SeedRequestBadge::PostConstruct() {
    Larkhill::Subscribe<&SeedRequestBadge::OnPlantsUpdated>(_plants->DataUpdated(), this);
    Larkhill::Subscribe<&SeedRequestBadge::OnClubsUpdated>(_currentGroups->DataUpdated(), this);
}

std::vector<std::string> SeedRequestBadge::Seen() const {
    return Larkhill::StringUtils::CommaDelimitedToArray(_prefs->GetString(kSeen));
}

void SeedRequestBadge::Count() { SetCount(CountNewOnesToHelp()); }

void SeedRequestBadge::MarkSeen() {
    // Keep the ids of requests in earlier clubs, too, because the player may return to those clubs.
    constexpr size_t kMostRemembered = 100;
    std::vector<std::string> seen = Seen();
    for (const auto& [askerId, request] : _requests->DataDictionary())
        if (std::string id = IdOf(*request); !std::ranges::count(seen, id)) seen.push_back(std::move(id));
    if (seen.size() > kMostRemembered) seen.erase(seen.begin(), seen.end() - kMostRemembered);
    _prefs->SetString(kSeen, fmt::to_string(fmt::join(seen, ",")), true);
    SetCount(0);
}

// Lowers the badge's number if the player can help with fewer requests now, for example after spending seeds.
// New seeds don't raise the number, because they are no news from the club.
void SeedRequestBadge::LowerCount() {
    if (_count == 0) return;
    if (const int32_t count = CountNewOnesToHelp(); count < _count) SetCount(count);
}

bool SeedRequestBadge::IsOpen(const AskForSeedsInfo& request) const {
    const GroupInfoPtr club = _currentGroups->CurrentGroupInfo();
    return request.Expiration >= _serverClock->ToTimestampSeconds() && club &&
           club->HasMember(request.AskerPersonaId);
}

int32_t SeedRequestBadge::CountNewOnesToHelp() const {
    const std::vector<std::string> seen = Seen();
    const std::string& ownId = _identity->CurrentPersonaId();
    int32_t count = 0;
    for (const auto& [askerId, request] : _requests->DataDictionary()) {
        const PlantInfo* plant = _plants->GetPlantInfoBySeedItemAlias(request->SeedItemId);
        count += plant && askerId != ownId && IsOpen(*request) && !std::ranges::count(seen, IdOf(*request)) &&
                 request->MostToGive(ownId, _configuration->GetMaxGiveCountPerAsk(plant->Rarity()),
                                     plant->SeedCount) > 0;
    }
    return count;
}

void SeedRequestBadge::SetCount(int32_t count) {
    _count = count;
    const BadgeKey key{BadgeSource::SeedRequestCount, BadgeCondition::SeedRequestsUpdated};
    _gameEvents->Broadcast(GameEvents::Badge::UpdateSource,
                           _badgeInfoUtil->CreateBadgeInfoWithCount(key, count));
}

}  // namespace Tallow
