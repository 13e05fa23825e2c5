/*
 * Provides parts to set up a logger with: a formatter for the time since startup, and handlers
 * that write lines to a file or pass them on to the client's log. Each returned object holds its
 * own copies of what it needs, so the arguments may go away after the call.
 */
#include "client/diagnostics/logging/LogAppenders.h"

#include <fmt/core.h>

#include <cstdio>
#include <ctime>
#include <filesystem>

#include "engine/core/DeviceClock.h"

namespace Tallow {

Brindle::Logging::LogFormatter TimeSinceStartupFormatter(int priority, DateTime startTime) {
    return {priority, [startTime](const Brindle::Logging::LogEntry&, std::string& line) {
                // The difference is negative if the clock was set back to before `startTime`; it
                // then counts as zero.
                const int64_t ticks = std::max<int64_t>((DateTime::UtcNow() - startTime).Ticks, 0);
                // Cuts off instead of rounding: 12.349 seconds are 1234 hundredths and appear as
                // "[12.34] ".
                const int64_t hundredths = ticks / (TimeSpan::TicksPerSecond / 100);
                fmt::format_to(std::back_inserter(line), "[{}.{:02}] ", hundredths / 100, hundredths % 100);
            }};
}

LogOutputHandler FileLogAppender(const std::string& directory, const std::string& fileName) {
    std::filesystem::create_directories(directory);
    const std::string path = directory + "/" + fileName + ".txt";
    // "w" empties a file that already has this name, and "e" keeps the descriptor from passing to
    // a program that the process executes.
    std::FILE* opened = std::fopen(path.c_str(), "we");
    if (!opened)
        throw std::filesystem::filesystem_error("Can't write", path, {errno, std::generic_category()});
    // Copies of the handler share the file, which is closed when the last copy is destroyed.
    return [file = std::shared_ptr<std::FILE>(opened, std::fclose)](const Brindle::Logging::LogEntry&,
                                                                    const std::string& line) {
        // Write the line in one call, so that the lines of two threads don't mix.
        std::fprintf(file.get(), "%s\n", line.c_str());
        // Without the flush, a crash would lose the lines that are still in the process's buffer.
        std::fflush(file.get());
    };
}

LogOutputHandler TimestampedFileLogAppender(const std::string& directory, const std::string& baseName) {
    const std::time_t now = Engine::DeviceClock::UnixMicroseconds() / 1'000'000;
    std::tm local;
    localtime_r(&now, &local);
    // tm_year counts from 1900 and tm_mon from 0: in March 2024 they are 124 and 2, which gives
    // "24_03".
    return FileLogAppender(
        directory, fmt::format("{}_{:02}_{:02}_{:02}-{:02}_{:02}_{:02}", baseName, local.tm_year % 100,
                               local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min, local.tm_sec));
}

LogOutputHandler PipeToTallowLogOutputHandler(std::optional<LogCategory> category) {
    return [category](const Brindle::Logging::LogEntry& entry, const std::string& line) {
        TallowLog::Logger().Log(entry.Level, category.value_or(LogCategory(entry.CategoryValue)), line,
                                entry.Context, entry.Fields);
    };
}

}  // namespace Tallow
