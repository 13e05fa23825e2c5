#include "sdk/clubs/InventedClubs.h"

#include <nlohmann/json.hpp>

namespace Clubs {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(InventedClubs::Person, name, avatar, level, trophies,
                                                weeklyBrindles, minutesAway, wish)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs::Member, id, role)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs::Line, minutesAgo, author, text)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs::Club, id, name, attributes, isOpen, maxSize, members, chat,
                                   answers)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs, people, clubs, friends, drifters)

InventedClubs InventedClubs::Parse(const std::string& json) {
    const auto invented = nlohmann::json::parse(json).get<InventedClubs>();
    for (const Club& club : invented.clubs)
        for (const Member& member : club.members)
            if (!invented.people.contains(member.id))
                throw std::invalid_argument(club.name + " has the unknown member " + member.id);
    return invented;
}

}  // namespace Clubs
