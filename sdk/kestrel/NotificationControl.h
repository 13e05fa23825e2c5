#pragma once

#include <map>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// What tests may see of the stand-in's notifications, and do to them.
namespace Kestrel::Control {

struct LocalNotification {
    std::string id, title, message;
    double fireDate;  // seconds since 1970
    std::map<std::string, std::string> extras;
};

KESTREL_EXPORT std::vector<LocalNotification> ScheduledNotifications();

// From now on a start of push succeeds, with this token.
KESTREL_EXPORT void AllowPush(const std::string& token);

}  // namespace Kestrel::Control
