#pragma once

#include <functional>

namespace Tallow {

// A dialog over a page answers the action "LeaveForAPage": it closes, and may leave this in the global data transfer,
// to be opened again when the player comes back.
struct DialogLeftForAPage {
    std::function<void()> Reopen;
};

}  // namespace Tallow
