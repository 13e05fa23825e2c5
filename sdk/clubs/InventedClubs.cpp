#include "sdk/clubs/InventedClubs.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace Clubs {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(InventedClubs::Person, name, avatar, level, weeklyBrindles,
                                                minutesAway, wish)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs::Member, id, role)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs::Line, minutesAgo, author, text)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(InventedClubs::Club, id, name, language, attributes, isOpen,
                                                maxSize, members, chat, answers)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(InventedClubs, people, clubs, drifters)

namespace {

// Shortens the absences of members who will answer the player in the chat.
void KeepAnswerersNear(const InventedClubs::Club& club,
                       std::map<std::string, InventedClubs::Person>& people) {
    constexpr int32_t kMinutesNearby = 3;
    for (size_t i = 0; i < std::min(club.answers.size(), club.members.size()); ++i) {
        int32_t& minutesAway = people.at(club.members[i].id).minutesAway;
        minutesAway = std::min(minutesAway, kMinutesNearby);
    }
}

}  // namespace

InventedClubs InventedClubs::Parse(const std::string& json) {
    auto invented = nlohmann::json::parse(json).get<InventedClubs>();
    for (const Club& club : invented.clubs) {
        for (const Member& member : club.members)
            if (!invented.people.contains(member.id))
                throw std::invalid_argument(club.name + " has the unknown member " + member.id);
        KeepAnswerersNear(club, invented.people);
    }
    return invented;
}

}  // namespace Clubs
