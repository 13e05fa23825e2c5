#pragma once

#include <cstdint>
#include <string>

class EnergyDefinition;
class EnergyStatus;

namespace GameServer {

class PlayerFile;

// The energy in a player's file. Making one gives the player a full pool of each kind that is new, and begins
// a new day where one is due. Each operation refuses a pool that is unknown.
class EnergyPools {
  public:
    EnergyPools(PlayerFile& player, int64_t now);

    void AddUnits(const std::string& energyType, int64_t change);  // also above the cap; down to none
    void BuyWithGems(const std::string& energyType, int32_t cost, int32_t quantity);  // at the present price
    void BuyWithAd(const std::string& energyType);

  private:
    EnergyStatus& StatusOf(const EnergyDefinition& pool);
    int64_t& Counter(const EnergyDefinition& pool, const char* name);
    void UpdateOffers(const EnergyDefinition& pool);

    PlayerFile& _player;
    const int64_t _now;
};

}  // namespace GameServer
