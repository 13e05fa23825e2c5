#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Brindle::Logging {

enum class LogLevel { Debug, Info, Warn, Error, Super, Exception };

std::string_view ToString(LogLevel level);

// Named values that belong to a line but are not written into it. Output handlers get them in this order.
using LogFields = std::vector<std::pair<std::string, std::variant<bool, int64_t, double, std::string>>>;

struct LogEntry {
    LogLevel Level;
    std::string_view Category;
    std::string_view Context;  // the name of the type that logs; can be empty
    std::string_view Message;
    int32_t CategoryValue;
    const LogFields* Fields;  // null if the line has no fields
};

// Writes a piece of the line in front of the message, such as the time. The piece with the lowest priority
// stands first.
struct LogFormatter {
    int Priority;
    std::function<void(const LogEntry& entry, std::string& line)> Format;
};

LogFormatter TimestampFormatter(int priority = 100);
LogFormatter LogLevelFormatter(int priority = 200);
LogFormatter CategoryFormatter(int priority = 300);
LogFormatter TypeFormatter(int priority = 400);

// Sends lines to its output handlers. A category is a value of an enumeration in which each value is one bit.
// The enumeration needs a function ToString, because the lines show the category's name. Any thread may log,
// even while another thread changes the logger's settings.
class Logger {
  public:
    using OutputHandler = std::function<void(const LogEntry& entry, const std::string& line)>;

    Logger();
    ~Logger();

    LogLevel GetLogLevel() const { return _level; }
    // Sets the lowest level that is written. Lines of the level Super are written at any level.
    void SetLogLevel(LogLevel level) { _level = level; }
    void SetCategorySpecificLogLevel(int32_t category, LogLevel level);  // overrides SetLogLevel
    void UnsetCategorySpecificLogLevel(int32_t category);
    void SetLogCategories(int32_t mask) { _categories = mask; }
    void SetMaxLogLength(int32_t length);  // in bytes; only for AddChunkedOutputHandler

    Logger& AddFormatter(LogFormatter formatter);
    Logger& AddDefaultFormatters();  // adds those for time, level, category and type
    Logger& AddOutputHandler(OutputHandler handler);
    Logger& AddChunkedOutputHandler(OutputHandler handler);  // gets lines above the maximum length in pieces
    void Reset();                                            // restores the settings of a new logger

    bool IsEnabled(LogLevel level, int32_t category) const {
        if ((category & _categories) == 0) return false;
        return level == LogLevel::Super || level >= (_hasCategoryLevels ? LevelOf(category) : GetLogLevel());
    }

    template <class Category>
    void Log(LogLevel level, Category category, std::string_view message, std::string_view context = {},
             const LogFields* fields = nullptr) const {
        const auto value = static_cast<int32_t>(category);
        if (IsEnabled(level, value)) Write({level, ToString(category), context, message, value, fields});
    }

  private:
    struct Setup;
    class SharedSetup;

    LogLevel LevelOf(int32_t category) const;
    void Write(LogEntry entry) const;

    std::atomic<LogLevel> _level = LogLevel::Debug;
    std::atomic<int32_t> _categories = INT32_MAX;
    std::atomic<bool> _hasCategoryLevels = false;
    const std::unique_ptr<SharedSetup> _setup;
};

namespace LogFactory {
// Returns the logger with this name. Creates it at the first call.
Logger& GetLogger(std::string_view name);
// Resets the logger in place, so references to it stay valid.
void ResetLogger(std::string_view name);
}  // namespace LogFactory

}  // namespace Brindle::Logging
