#pragma once

#include <optional>
#include <string>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/DateTime.h"

// Pieces for the set-up of a logger.
namespace Tallow {

using LogOutputHandler = Brindle::Logging::Logger::OutputHandler;

// "[12.34] ": the seconds since then.
Brindle::Logging::LogFormatter TimeSinceStartupFormatter(int priority, DateTime startTime);

// Writes the lines to a new file, whose name gets ".txt". Throws here if it can't be made, and never later.
LogOutputHandler FileLogAppender(const std::string& directory, const std::string& fileName);
// The same, with the local time in the name.
LogOutputHandler TimestampedFileLogAppender(const std::string& directory, const std::string& baseName);

// For another logger, whose lines are to be in the client's log as well. They keep the number of their
// category, unless one is given for all.
LogOutputHandler PipeToTallowLogOutputHandler(std::optional<LogCategory> category = {});

}  // namespace Tallow
