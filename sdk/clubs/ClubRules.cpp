#include "sdk/clubs/ClubRules.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace Clubs {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(ClubRules::OfRarity, seedsPerRequest, brindlesPerSeed, capsByLevel,
                                   weekdays)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(ClubRules, rarities, requestHours, cooldownHours, minutesBetweenGifts,
                                   costToCreateClub, regions, languages)

int32_t ClubRules::OfRarity::CapAt(int32_t playerLevel) const {
    if (capsByLevel.empty()) return 0;
    return capsByLevel[std::clamp<int32_t>(playerLevel, 0, capsByLevel.size() - 1)];
}

bool ClubRules::OfRarity::IsAllowedOn(int32_t weekday) const {
    return std::ranges::count(weekdays, weekday) > 0;
}

ClubRules ClubRules::Parse(const std::string& json) {
    const auto rules = nlohmann::json::parse(json).get<ClubRules>();
    if (std::min({rules.requestHours, rules.minutesBetweenGifts}) < 1)
        throw std::invalid_argument("requestHours and minutesBetweenGifts must be at least 1");
    return rules;
}

const ClubRules::OfRarity& ClubRules::Of(std::string rarity) const {
    static const OfRarity nothing;
    std::ranges::transform(rarity, rarity.begin(), [](unsigned char letter) { return std::tolower(letter); });
    const auto found = rarities.find(rarity);
    return found == rarities.end() ? nothing : found->second;
}

}  // namespace Clubs
