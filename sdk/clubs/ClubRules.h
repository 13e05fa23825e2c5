#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Clubs {

// The rules of clubs, mostly for asking for seeds and giving them. They come from content/clubs, and both the
// client and the local server use them.
struct ClubRules {
    static constexpr const char* kFile = "clubs/ClubRules.json";

    struct OfRarity {
        int32_t seedsPerRequest = 0;
        int32_t brindlesPerSeed = 0;
        // How many seeds a member may give to one request, indexed by the member's level. The last entry is
        // also for all higher levels.
        std::vector<int32_t> capsByLevel;
        std::vector<int32_t> weekdays;  // when members may ask for these seeds: Monday is 1, Sunday is 7

        int32_t CapAt(int32_t playerLevel) const;
        bool IsAllowedOn(int32_t weekday) const;
    };

    static ClubRules Parse(const std::string& json);  // throws if a rule is missing or wrong
    // Returns the rules for a rarity, whose letter case does not matter. For an unknown rarity, they allow
    // nothing.
    const OfRarity& Of(std::string rarity) const;

    std::map<std::string, OfRarity> rarities;
    int32_t requestHours = 0;  // how long a request is open
    int32_t cooldownHours = 0;
    // How many minutes pass from one gift to the next while the player's request for seeds is open. Each gift
    // comes from another invented member.
    int32_t minutesBetweenGifts = 0;
    int32_t costToCreateClub = 0;
    std::vector<std::string> regions, languages;
};

}  // namespace Clubs
