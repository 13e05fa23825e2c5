#pragma once

#include <optional>
#include <string>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/DateTime.h"

// Formatters and output handlers for loggers.
namespace Tallow {

using LogOutputHandler = Brindle::Logging::Logger::OutputHandler;

// Returns a formatter that adds the seconds since `startTime` to each line, as in "[12.34] ".
Brindle::Logging::LogFormatter TimeSinceStartupFormatter(int priority, DateTime startTime);

// Returns an output handler that writes the log to a new file, `fileName`.txt. Throws if the file can't be
// created. If a later write fails, nothing is thrown.
LogOutputHandler FileLogAppender(const std::string& directory, const std::string& fileName);
// Returns an output handler that writes the log to a new file, with `baseName` and the local time in its
// name.
LogOutputHandler TimestampedFileLogAppender(const std::string& directory, const std::string& baseName);

// Returns an output handler that copies the lines of another logger, such as the simulation's, into the
// client's log. Add the handler to that other logger. The lines keep the number of their category, unless
// `category` is given.
LogOutputHandler PipeToTallowLogOutputHandler(std::optional<LogCategory> category = {});

}  // namespace Tallow
