#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "client/foundation/log/TallowLog.h"

// The log levels that a developer has chosen on this device, for all log lines or for one category. The
// engine's console has only one level: the lowest of these.
namespace Tallow::LoggingPrefs {

void Initialize();  // applies the stored levels, or else the level of the app settings

void SaveNewLogLevel(LogLevel level);
void SaveNewLogLevel(std::string_view levelName);  // in any letter case; throws if there is no such level
void SaveNewLogLevel(LogCategory category, std::optional<LogLevel> level);
void SetLogLevel(LogLevel level);  // for this boot only

std::vector<std::string_view> LogLevelDataProvider();  // the names of all levels, in their order
std::optional<LogLevel> FindLogLevel(std::string_view exactName);

void LogTallowLogs();  // logs a sample error and a sample exception, to test the log's outputs

}  // namespace Tallow::LoggingPrefs
