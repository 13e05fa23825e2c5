#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/economy/items/ItemTypes.h"
#include "sdk/clubs/ClubRules.h"

namespace Tallow {

class IServerClock;
class PlayerProgressionDataManager;

// The rules of the clubs, from the file that the server reads too.
class ClubsConfigurationProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    ClubsConfigurationProvider();

    const std::vector<std::string>& GetAllRegions() const { return _rules.regions; }
    const std::vector<std::string>& GetAllLanguages() const { return _rules.languages; }
    int32_t GetCostToCreateClub() const { return _rules.costToCreateClub; }
    int32_t GetRequestCooldownHours() const { return _rules.cooldownHours; }

    int32_t GetBrindlesPerDonation(Rarity rarity) const { return Of(rarity).brindlesPerSeed; }
    // Whether players may ask for seeds of this rarity today. The day follows the server's clock, in the
    // device's time zone.
    bool GetSeedRarityDonationAllowed(Rarity rarity) const;
    int32_t GetMaxGiveCountPerAsk(Rarity rarity) const;  // depends on the player's level

  private:
    const Clubs::ClubRules::OfRarity& Of(Rarity rarity) const;

    const IServerClock* _serverClock = nullptr;
    const PlayerProgressionDataManager* _progression = nullptr;
    const Clubs::ClubRules _rules;
};

}  // namespace Tallow
