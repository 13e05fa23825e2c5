#include "sim/logging/Logger.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <map>
#include <mutex>

namespace Brindle::Logging {

std::string_view ToString(LogLevel level) {
    constexpr std::string_view kNames[] = {"Debug", "Info", "Warn", "Error", "Super", "Exception"};
    return kNames[static_cast<int>(level)];
}

LogFormatter TimestampFormatter(int priority) {
    return {priority, [](const LogEntry&, std::string& line) {
                using namespace std::chrono;
                const auto now = system_clock::now();
                const std::time_t seconds = system_clock::to_time_t(now);
                const auto milliseconds =
                    duration_cast<std::chrono::milliseconds>(now.time_since_epoch()) % 1s;
                std::tm local;
                localtime_r(&seconds, &local);
                char text[32];
                // Four digits for the milliseconds, as readers of these logs expect.
                std::snprintf(text, sizeof text, "[%02d:%02d:%02d.%04d] ", local.tm_hour, local.tm_min,
                              local.tm_sec, static_cast<int>(milliseconds.count()));
                line += text;
            }};
}

LogFormatter LogLevelFormatter(int priority) {
    return {priority, [](const LogEntry& entry, std::string& line) {
                line.append("[").append(ToString(entry.Level)).append("] ");
            }};
}

LogFormatter CategoryFormatter(int priority) {
    return {priority, [](const LogEntry& entry, std::string& line) {
                line.append("[").append(entry.Category).append("] ");
            }};
}

LogFormatter TypeFormatter(int priority) {
    return {priority, [](const LogEntry& entry, std::string& line) {
                if (!entry.Context.empty()) line.append(entry.Context).append(": ");
            }};
}

Logger& Logger::AddFormatter(LogFormatter formatter) {
    const auto place = std::upper_bound(
        _formatters.begin(), _formatters.end(), formatter,
        [](const LogFormatter& a, const LogFormatter& b) { return a.Priority < b.Priority; });
    _formatters.insert(place, std::move(formatter));
    return *this;
}

Logger& Logger::AddOutputHandler(OutputHandler handler) {
    _handlers.push_back(std::move(handler));
    return *this;
}

void Logger::Write(const LogEntry& entry) const {
    if (_handlers.empty()) return;
    std::string line;
    for (const LogFormatter& formatter : _formatters)
        formatter.Format(entry, line);
    line += entry.Message;
    for (const OutputHandler& handler : _handlers)
        handler(entry, line);
}

Logger& LogFactory::GetLogger(std::string_view name) {
    static std::mutex mutex;
    static std::map<std::string, Logger, std::less<>> loggers;
    const std::lock_guard lock(mutex);
    const auto found = loggers.find(name);
    return found != loggers.end() ? found->second : loggers[std::string(name)];
}

}  // namespace Brindle::Logging
