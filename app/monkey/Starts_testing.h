#pragma once

#include <cstdint>
#include <span>

namespace Tallow {

class Player;

// A state of the game from which a monkey begins.
struct Start {
    const char* name;
    int32_t wonLevels = 0;  // the last three are won while an event runs, and count for it
    int32_t coins = 0, gems = 0;
    const char* club = nullptr;
    const char* locale = "en_US";
    const char* throttle = "Events";  // the name of a remote switch that is on at the start

    // Brings the game of a new player into this state. The program is not running afterwards.
    void Reach(Player& player, bool isFullBoot) const;
};

std::span<const Start> AllStarts();

}  // namespace Tallow
