#pragma once

#include <functional>

namespace Tallow {

// Reopens a dialog that was closed because the player went to another page. The dialog puts this record into
// the global data transfer when the action "LeaveForAPage" is sent. Reopen is called when the player comes
// back by the action "LeavePage".
struct DialogLeftForAPage {
    std::function<void()> Reopen;
};

}  // namespace Tallow
