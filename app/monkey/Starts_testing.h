#pragma once

#include <cstdint>
#include <span>

namespace Tallow {

class Player;

// The state of the game when a monkey begins.
struct Start {
    const char* name;
    int32_t wonLevels = 0;  // the last three wins also count for the running event
    int32_t coins = 0, gems = 0;
    const char* club = nullptr;
    const char* locale = "en_US";
    const char* throttle = "Events";  // a throttle that is enabled at the start

    void Reach(Player& player, bool isFullBoot) const;  // closes the program at the end
};

std::span<const Start> AllStarts();

}  // namespace Tallow
