#pragma once

#include <string>

namespace Tallow {

// A text for all members of a group.
struct KestrelBridge_OutgoingBroadcast {
    std::string groupId, messageContent;
};

}  // namespace Tallow
