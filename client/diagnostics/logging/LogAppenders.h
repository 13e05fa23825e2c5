#pragma once

#include <optional>
#include <string>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/DateTime.h"

// Formatters and output handlers for loggers.
namespace Tallow {

using LogOutputHandler = Brindle::Logging::Logger::OutputHandler;

// Adds the seconds since `startTime` to each line, as in "[12.34] ".
Brindle::Logging::LogFormatter TimeSinceStartupFormatter(int priority, DateTime startTime);

// Writes the lines to a new file, `fileName`.txt. Throws if the file can't be created, but not if a later
// write fails.
LogOutputHandler FileLogAppender(const std::string& directory, const std::string& fileName);
// Writes the lines to a new file with `baseName` and the local time in its name.
LogOutputHandler TimestampedFileLogAppender(const std::string& directory, const std::string& baseName);

// Returns a handler for another logger, which copies that logger's lines into the client's log. The lines
// keep the number of their category, unless `category` is given.
LogOutputHandler PipeToTallowLogOutputHandler(std::optional<LogCategory> category = {});

}  // namespace Tallow
