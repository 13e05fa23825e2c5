#include "client/meta/social/seeds/ClubsConfigurationProvider.h"

#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeUtil.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/network/calls/ServerClock.h"
#include "engine/platform/GameFolder.h"

namespace Tallow {

INJECT_FIELDS(ClubsConfigurationProvider, Larkhill::Object, _serverClock, _progression)

ClubsConfigurationProvider::ClubsConfigurationProvider()
    : _rules(Clubs::ClubRules::Parse(Engine::GameFolder::Read(Clubs::ClubRules::kFile))) {}

bool ClubsConfigurationProvider::GetSeedRarityDonationAllowed(Rarity rarity) const {
    const DateTime now = TimeConversion::ConvertTimeToTimeZone(_serverClock->Now(), "");
    return Of(rarity).IsAllowedOn(TimeUtil::ConvertDotNetToProto(now.DayOfWeek()));
}

int32_t ClubsConfigurationProvider::GetMaxGiveCountPerAsk(Rarity rarity) const {
    return Of(rarity).CapAt(_progression->CurrentLevel());
}

const Clubs::ClubRules::OfRarity& ClubsConfigurationProvider::Of(Rarity rarity) const {
    return _rules.Of(std::string(Larkhill::EnumUtil::ToString(rarity)));
}

}  // namespace Tallow
