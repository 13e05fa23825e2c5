#pragma once

#include <cstdint>
#include <string>

namespace Larkhill {
class Object;
}

namespace Tallow {

enum class LogCategory : int32_t {
    None = 0,
    System = 0x2,
    Boot = 0x4,
    Network = 0x8,
    GameService = 0x10,
    Assets = 0x20,
    Audio = 0x40,
    Gameplay = 0x80,
    Localization = 0x100,
    Ui = 0x200,
    Social = 0x400,
    Mtx = 0x800,
    Kestrel = 0x1000,
    Notifications = 0x2000,
    Telemetry = 0x4000,
    Automation = 0x8000,
    Editor = 0x10000,
    Navigation = 0x20000,
    Pvp = 0x40000,
    Deeplink = 0x80000,
    Store = 0x100000,
    Initializer = 0x200000,
    Performance = 0x400000,
    All = 0x7FFFFFFF,
};

// The client's log. The context is the object that has something to say; the line names its class.
namespace TallowLog {

void Error(LogCategory category, const std::string& message, const Larkhill::Object* context = nullptr);

}  // namespace TallowLog

}  // namespace Tallow
