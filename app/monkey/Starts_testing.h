#pragma once

#include <cstdint>
#include <span>

namespace Tallow {

class Player;

// A state of the game from which a monkey begins.
struct Start {
    const char* name;
    int32_t wonLevels = 0;  // the last three wins also count for the running event
    int32_t coins = 0, gems = 0;
    const char* club = nullptr;
    const char* locale = "en_US";
    const char* throttle = "Events";  // a throttle that is enabled at the start

    // Brings the game of a new player into this state. The program is not running afterwards.
    void Reach(Player& player, bool isFullBoot) const;
};

std::span<const Start> AllStarts();

}  // namespace Tallow
