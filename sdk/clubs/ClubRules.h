#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Clubs {

// The rules of asking for seeds and giving them (content/clubs), for the client and the local server.
struct ClubRules {
    static constexpr const char* kFile = "clubs/ClubRules.json";

    struct OfRarity {
        int32_t seedsPerRequest = 0;
        int32_t brindlesPerSeed = 0;
        std::vector<int32_t> capsByLevel;  // what one member may give to one request; the last holds on
        std::vector<int32_t> weekdays;     // on which it may be asked for: Monday 1 to Sunday 7

        int32_t CapAt(int32_t playerLevel) const;
        bool IsAllowedOn(int32_t weekday) const;
    };

    static ClubRules Parse(const std::string& json);  // throws for what is wrong
    // By its name in any letter case. An unknown rarity allows nothing.
    const OfRarity& Of(std::string rarity) const;

    std::map<std::string, OfRarity> rarities;
    int32_t requestHours = 0;  // how long a request is open
    int32_t cooldownHours = 0;
    int32_t minutesBetweenGifts = 0;  // of the invented members to the player's request
    int32_t costToCreateClub = 0;
    std::vector<std::string> regions, languages;
};

}  // namespace Clubs
