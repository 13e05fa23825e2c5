#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Brindle::Logging {

enum class LogLevel { Debug, Info, Warn, Error, Super, Exception };

std::string_view ToString(LogLevel level);

struct LogEntry {
    LogLevel Level;
    std::string_view Category;
    std::string_view Context;  // the type of the object that logs, or nothing
    std::string_view Message;
};

// Writes one piece of a line in front of the message; the lowest priority stands first.
struct LogFormatter {
    int Priority;
    std::function<void(const LogEntry& entry, std::string& line)> Format;
};

LogFormatter TimestampFormatter(int priority = 100);
LogFormatter LogLevelFormatter(int priority = 200);
LogFormatter CategoryFormatter(int priority = 300);
LogFormatter TypeFormatter(int priority = 400);

// Sends lines to its output handlers. A category is one bit of an enumeration that has a ToString. Any thread
// may log, but the logger must be set up before.
class Logger {
  public:
    using OutputHandler = std::function<void(const LogEntry& entry, const std::string& line)>;

    void SetLogLevel(LogLevel level) { _level = level; }  // the lowest that is written; Super always is
    void SetLogCategories(int32_t mask) { _categories = mask; }
    Logger& AddFormatter(LogFormatter formatter);
    Logger& AddOutputHandler(OutputHandler handler);

    template <class Category>
    void Log(LogLevel level, Category category, std::string_view message,
             std::string_view context = {}) const {
        if ((static_cast<int32_t>(category) & _categories) == 0) return;
        if (level < _level && level != LogLevel::Super) return;
        Write({level, ToString(category), context, message});
    }

  private:
    void Write(const LogEntry& entry) const;

    LogLevel _level = LogLevel::Debug;
    int32_t _categories = 0x7FFFFFFF;
    std::vector<LogFormatter> _formatters;
    std::vector<OutputHandler> _handlers;
};

namespace LogFactory {
// The one logger of that name, made at the first call.
Logger& GetLogger(std::string_view name);
}  // namespace LogFactory

}  // namespace Brindle::Logging
