#pragma once

#include <cstdint>
#include <string>

class EnergyDefinition;
class EnergyStatus;

namespace GameServer {

class PlayerFile;

// The energy in a player's file. The constructor adds a full pool for each kind that the player does not have
// yet, and resets the purchases and ads of a pool if a new day has begun. The other functions refuse an
// unknown energyType.
class EnergyPools {
  public:
    EnergyPools(PlayerFile& player, int64_t now);

    void AddUnits(const std::string& energyType, int64_t change);  // may exceed the cap, but stops at 0
    // Refuses if the cost or the quantity is out of date. Yesterday's higher cost is still accepted until the
    // first purchase of the day, but the player pays the present cost.
    void BuyWithGems(const std::string& energyType, int32_t cost, int32_t quantity);
    void BuyWithAd(const std::string& energyType);

  private:
    EnergyStatus& StatusOf(const EnergyDefinition& pool);
    int64_t& Counter(const EnergyDefinition& pool, const char* name);
    void UpdateOffers(const EnergyDefinition& pool);

    PlayerFile& _player;
    const int64_t _now;
};

}  // namespace GameServer
