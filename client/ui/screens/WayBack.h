#pragma once

#include <functional>

namespace Tallow {

// What a dialog may leave in the global data transfer at the action "LeaveForAPage", to be opened again when the player
// comes back.
struct DialogLeftForAPage {
    std::function<void()> Reopen;
};

}  // namespace Tallow
