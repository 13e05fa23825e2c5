/*
 * Builds log lines and hands them to output handlers. Log first asks IsEnabled, then Write takes
 * one snapshot of the settings, runs the formatters in order of priority, adds the message and
 * calls each output. Formatters, outputs, category levels and the maximum length live in a Setup
 * that is replaced as a whole at each change, while the common level and the category mask are
 * atomics, so most lines can be rejected without a lock. LogFactory keeps one logger for each
 * name.
 */
#include "sim/logging/Logger.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <map>
#include <mutex>

namespace Brindle::Logging {

std::string_view ToString(LogLevel level) {
    // Stands in the order of LogLevel, because the level's number is the index.
    constexpr std::string_view kNames[] = {"Debug", "Info", "Warn", "Error", "Super", "Exception"};
    return kNames[static_cast<int>(level)];
}

LogFormatter TimestampFormatter(int priority) {
    return {priority, [](const LogEntry&, std::string& line) {
                using namespace std::chrono;
                const auto now = system_clock::now();
                const std::time_t seconds = system_clock::to_time_t(now);
                // Leaves the part within the current second, 0 to 999, so 7 ms is written as 0007.
                const auto milliseconds =
                    duration_cast<std::chrono::milliseconds>(now.time_since_epoch()) % 1s;
                std::tm local;
                // Fills a struct of the caller, so threads that log at the same time do not share
                // a buffer.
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
                // Without a context the colon is left out too.
                if (!entry.Context.empty()) line.append(entry.Context).append(": ");
            }};
}

struct Logger::Setup {
    struct Output {
        OutputHandler handler;
        bool isChunked;
    };

    std::vector<LogFormatter> formatters;
    std::vector<Output> outputs;
    std::map<int32_t, LogLevel> categoryLevels;
    size_t maxLogLength = INT32_MAX;
};

// Holds the current Setup of a logger. Every change creates a new Setup. So a thread that is writing a line
// can finish it with the old Setup, without holding the lock.
class Logger::SharedSetup {
  public:
    std::shared_ptr<const Setup> Get() const {
        // Held just while the pointer is copied. The caller's pointer keeps its Setup alive after
        // a change replaces it.
        const std::lock_guard lock(_mutex);
        return _current;
    }

    void Change(const std::function<void(Setup&)>& change) {
        const std::lock_guard lock(_mutex);
        // Copying under the lock makes a second change start from the result of the first, so
        // neither is lost. If `change` throws, the old Setup stays in use. `change` must not use
        // this SharedSetup, because the mutex is not recursive.
        auto changed = std::make_shared<Setup>(*_current);
        change(*changed);
        _current = std::move(changed);
    }

  private:
    mutable std::mutex _mutex;
    std::shared_ptr<const Setup> _current = std::make_shared<Setup>();
};

Logger::Logger() : _setup(std::make_unique<SharedSetup>()) {}
Logger::~Logger() = default;

void Logger::SetCategorySpecificLogLevel(int32_t category, LogLevel level) {
    _setup->Change([&](Setup& setup) { setup.categoryLevels[category] = level; });
    // Set after the level is stored, so a thread that sees the flag also finds the level.
    _hasCategoryLevels = true;
}

void Logger::UnsetCategorySpecificLogLevel(int32_t category) {
    // The flag stays set, as other categories may still have levels. LevelOf then gives this
    // category the common level.
    _setup->Change([&](Setup& setup) { setup.categoryLevels.erase(category); });
}

void Logger::SetMaxLogLength(int32_t length) {
    // Write advances by this length, so a length of 0 would loop without end.
    _setup->Change([&](Setup& setup) { setup.maxLogLength = std::max(length, 1); });
}

Logger& Logger::AddFormatter(LogFormatter formatter) {
    _setup->Change([&](Setup& setup) {
        // Finds the place behind formatters of equal priority, which therefore keep the order in
        // which they were added. With 100, 200 and 400 present, another 200 goes before 400.
        const auto place =
            std::ranges::upper_bound(setup.formatters, formatter.Priority, {}, &LogFormatter::Priority);
        setup.formatters.insert(place, std::move(formatter));
    });
    return *this;
}

Logger& Logger::AddDefaultFormatters() {
    for (const LogFormatter& formatter :
         {TypeFormatter(), CategoryFormatter(), LogLevelFormatter(), TimestampFormatter()})
        AddFormatter(formatter);
    return *this;
}

Logger& Logger::AddOutputHandler(OutputHandler handler) {
    _setup->Change([&](Setup& setup) { setup.outputs.push_back({std::move(handler), false}); });
    return *this;
}

Logger& Logger::AddChunkedOutputHandler(OutputHandler handler) {
    _setup->Change([&](Setup& setup) { setup.outputs.push_back({std::move(handler), true}); });
    return *this;
}

void Logger::Reset() {
    // A Write that has begun still calls the handlers of its old snapshot, so what they refer to
    // must outlive that call.
    _setup->Change([](Setup& setup) { setup = {}; });
    _level = LogLevel::Debug;
    _categories = INT32_MAX;
    _hasCategoryLevels = false;
}

LogLevel Logger::LevelOf(int32_t category) const {
    const std::shared_ptr<const Setup> setup = _setup->Get();
    const auto found = setup->categoryLevels.find(category);
    return found != setup->categoryLevels.end() ? found->second : GetLogLevel();
}

void Logger::Write(LogEntry entry) const {
    const std::shared_ptr<const Setup> setup = _setup->Get();
    if (setup->outputs.empty()) return;
    // Declared outside the condition because entry.Category may point into it until the last
    // handler returns.
    const std::string number = std::to_string(entry.CategoryValue);
    if (entry.Category.empty()) entry.Category = number;

    constexpr size_t kRoomForPrefixes = 96;
    std::string line;
    line.reserve(kRoomForPrefixes + entry.Message.size());
    for (const LogFormatter& formatter : setup->formatters)
        formatter.Format(entry, line);
    line += entry.Message;

    for (const Setup::Output& output : setup->outputs) {
        if (!output.isChunked) {
            output.handler(entry, line);
            continue;
        }
        // With a maximum of 4, a line of 9 bytes gives pieces of 4, 4 and 1, and an empty line
        // gives no call. The entry passed along still holds the whole message.
        for (size_t start = 0; start < line.size(); start += setup->maxLogLength)
            output.handler(entry, line.substr(start, setup->maxLogLength));
    }
}

Logger& LogFactory::GetLogger(std::string_view name) {
    static std::mutex mutex;
    // Never destroyed, because threads may still log while the program ends.
    static auto& loggers = *new std::map<std::string, Logger, std::less<>>;
    // Guards the map, not the loggers. Its nodes do not move when others are added, so a returned
    // reference stays valid after the lock is released.
    const std::lock_guard lock(mutex);
    const auto found = loggers.find(name);
    return found != loggers.end() ? found->second : loggers[std::string(name)];
}

void LogFactory::ResetLogger(std::string_view name) { GetLogger(name).Reset(); }

}  // namespace Brindle::Logging
