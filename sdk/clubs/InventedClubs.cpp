#include "sdk/clubs/InventedClubs.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace Clubs {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(InventedClubs::Person, name, avatar, level, trophies,
                                                weeklyBrindles, minutesAway, wish)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs::Member, id, role)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs::Line, minutesAgo, author, text)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs::Club, id, name, attributes, isOpen, maxSize, members, chat,
                                   answers)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs, people, clubs, friends, drifters)

namespace {

// Whoever has written was there, and whoever is going to answer the player still is.
void BringWritersBack(const InventedClubs::Club& club, std::map<std::string, InventedClubs::Person>& people) {
    const auto wasThere = [&](const std::string& id, int32_t minutesAgo) {
        int32_t& minutesAway = people.at(id).minutesAway;
        minutesAway = std::min(minutesAway, minutesAgo);
    };
    for (const InventedClubs::Line& line : club.chat)
        wasThere(line.author, line.minutesAgo);
    for (size_t i = 0; i < std::min(club.answers.size(), club.members.size()); ++i)
        wasThere(club.members[i].id, 0);
}

}  // namespace

InventedClubs InventedClubs::Parse(const std::string& json) {
    auto invented = nlohmann::json::parse(json).get<InventedClubs>();
    for (const Club& club : invented.clubs) {
        for (const Member& member : club.members)
            if (!invented.people.contains(member.id))
                throw std::invalid_argument(club.name + " has the unknown member " + member.id);
        BringWritersBack(club, invented.people);
    }
    return invented;
}

}  // namespace Clubs
