#pragma once

#include <cstdint>
#include <span>

namespace Tallow {

class Player;

// How a player stands when the monkey comes.
struct Start {
    const char* name;
    int32_t wonLevels = 0;  // the last three count for the running event, whose rewards wait
    int32_t coins = 0, gems = 0;
    const char* club = nullptr;
    const char* locale = "en_US";
    const char* throttle = "Events";  // which is on

    void Reach(Player& player, bool isOlderBoot) const;  // and quits, unless nothing lies behind the player
};

std::span<const Start> AllStarts();

}  // namespace Tallow
