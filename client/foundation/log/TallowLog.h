#pragma once

#include <cstdint>
#include <exception>
#include <string>
#include <string_view>

#include "sim/logging/Logger.h"

namespace Larkhill {
class Object;
}

namespace Tallow {

using Brindle::Logging::LogFields;
using Brindle::Logging::LogLevel;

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

std::string_view ToString(LogCategory category);  // empty for a value without a name
std::vector<LogCategory> AllLogCategories();      // in ascending order

// The client's log. Can be used on any thread. The context is the object that logs: the line contains the
// name of its class. The player does not see the log, so pass errors that matter to the player to the
// IErrorRouter.
namespace TallowLog {

inline constexpr std::string_view LogName = "TallowLog";

using Context = const Larkhill::Object*;

void Log(LogLevel level, LogCategory category, std::string_view message, Context context = nullptr);
void Warn(LogCategory category, std::string_view message, Context context = nullptr);
void Error(LogCategory category, std::string_view message, Context context = nullptr);
// Logs regardless of the level that is set.
void Super(LogCategory category, std::string_view message, Context context = nullptr);
void Super(LogCategory category, std::string_view message, const LogFields& fields);
void Exception(LogCategory category, const std::exception& exception, Context context = nullptr);
void Exception(LogCategory category, const std::exception_ptr& exception, Context context = nullptr);

void SetLevel(LogLevel level);
void SetLevel(LogCategory category, LogLevel level);
void UnsetLevel(LogCategory category);
LogLevel GetLevel();

// Returns the logger to which the boot adds its formatters and handlers. The soft reboot removes them with
// Reset.
Brindle::Logging::Logger& Logger();
void Reset();

// Adds a listener that stays after Reset. The listener gets one line at a time, on the thread that logs. Pass
// the returned number to StopListening.
int Listen(Brindle::Logging::Logger::OutputHandler listener);
void StopListening(int number);

}  // namespace TallowLog

// Returns "Type: message".
std::string DescribeException(const std::exception& exception);
std::string DescribeException(const std::exception_ptr& exception);

}  // namespace Tallow
