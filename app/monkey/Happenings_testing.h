#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "app/Player.h"

namespace Tallow {

using Pick = std::function<int(int count)>;  // returns a random number from 0 to count - 1

// What must be given before a screen can be opened, or before something can happen. Club means that the
// player leads the club "club-1", on the full boot.
enum class Needs { Nothing, FullBoot, Club };

// Something that the player, other players, the server or the device may do while a screen is open.
struct Happening {
    const char* name;
    Needs needs;
    void (*happen)(Player& player, const Pick& pick);
};
std::span<const Happening> AllHappenings();

void OpenPlant(int32_t id);  // opens the page of that plant
// Taps one of these buttons, and returns its name. Returns "" if the player can't tap any of them.
std::string TapAnyOf(Player& player, std::vector<std::string> buttons, const Pick& pick);

}  // namespace Tallow
