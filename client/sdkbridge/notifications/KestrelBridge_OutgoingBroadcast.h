#pragma once

#include <string>

namespace Tallow {

// A text that is sent to all members of a group.
struct KestrelBridge_OutgoingBroadcast {
    std::string groupId, messageContent;
};

}  // namespace Tallow
