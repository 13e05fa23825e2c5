#pragma once

#include <functional>

namespace Tallow {

// A dialog that is closed because the player goes to another page may put this into the global data transfer,
// at the action "LeaveForAPage". It is opened again when the player comes back.
struct DialogLeftForAPage {
    std::function<void()> Reopen;
};

}  // namespace Tallow
