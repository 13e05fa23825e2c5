#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Clubs {

// Clubs with invented members, which the player can join. They come from content/clubs. The SDK's stand-in
// and the local server use them.
struct InventedClubs {
    static constexpr const char* kFile = "clubs/InventedClubs.json";

    struct Person {
        std::string name, avatar;
        int32_t level = 0, weeklyBrindles = 0;
        int32_t minutesAway = 0;  // how long they are offline between two visits
        std::string wish;         // the plant whose seeds they ask their club for, if any
    };
    struct Member {
        std::string id, role;
    };
    struct Line {
        int32_t minutesAgo = 0;
        std::string author, text;
    };
    struct Club {
        std::string id, name, language = "en";
        std::map<std::string, std::string> attributes;
        bool isOpen = false;
        int32_t maxSize = 0;
        std::vector<Member> members;
        std::vector<Line> chat;            // the oldest first
        std::vector<std::string> answers;  // replies to the player's first lines after the game starts
    };

    static InventedClubs Parse(const std::string& json);  // throws if the JSON or a club is wrong

    std::map<std::string, Person> people;  // by persona id
    std::vector<Club> clubs;
    // Invented players without a club. They join the club that the player has founded last, or ask to join it.
    std::vector<std::string> drifters;
};

}  // namespace Clubs
