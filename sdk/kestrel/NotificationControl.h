#pragma once

#include <map>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// Lets tests inspect and control the notifications of the SDK's stand-in.
namespace Kestrel::Control {

struct LocalNotification {
    std::string id, title, message;
    double fireDate;  // seconds since 1970
    std::map<std::string, std::string> extras;
};

KESTREL_EXPORT std::vector<LocalNotification> ScheduledNotifications();

// Makes PushRelay_start succeed with this token, until the next Kestrel_Start.
KESTREL_EXPORT void AllowPush(const std::string& token);

}  // namespace Kestrel::Control
